import { useMemo, useState, type ReactElement } from 'react'
import {
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated, { useAnimatedRef } from 'react-native-reanimated'
import Sortable from 'react-native-sortables'

import { vibrate } from '@/platform/haptics/haptics'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import type { ListRow } from '../rows/ListRow'
import { getRowEntries } from './listEntries'
import { useRowRenderer, type RowOptions } from './useRowRenderer'

const LONG_PRESS = 300
/** Sortable rows are costly, so a long list gets them in batches as it is scrolled. */
const BATCH = 20

interface Props<Row extends ListRow> extends RowOptions<Row> {
  data: Row[]
  /** `data` holds the rows in their new order; the caller makes it the list's `data`. */
  onDragEnd: (result: { data: Row[] }) => void
  /** No row can be dragged or swiped, as while a change is being sent. */
  isLocked?: boolean
  ListHeaderComponent?: ReactElement | null
  ListEmptyComponent?: ReactElement | null
  contentContainerStyle?: StyleProp<ViewStyle>
  testID?: string
}

/** A list whose rows are lifted by a long press and dragged. It imports heavy libraries. */
export function ReorderableList<Row extends ListRow>(props: Props<Row>) {
  const { data, onDragEnd, onItemPressed, contentContainerStyle, testID = 'list' } = props
  const styles = useStyles()
  const scroller = useAnimatedRef<Animated.ScrollView>()
  const [limit, setLimit] = useState(BATCH)
  const entries = useMemo(() => getRowEntries(data.slice(0, limit)), [data, limit])
  const [draggedKey, setDraggedKey] = useState<string>()
  const isDragging = draggedKey !== undefined
  const renderRow = useRowRenderer<Row>({
    ...props,
    // Releasing a lifted row must not count as a press on it.
    onItemPressed: onItemPressed && ((row, index) => !isDragging && onItemPressed(row, index)),
  })

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent
    const isNearEnd = contentOffset.y + 2 * layoutMeasurement.height > contentSize.height
    if (isNearEnd && !isDragging && limit < data.length) setLimit(limit + BATCH)
  }

  return (
    <GestureHandlerRootView style={styles.root}>
      <Animated.ScrollView
        ref={scroller}
        contentContainerStyle={contentContainerStyle}
        keyboardShouldPersistTaps="handled"
        onScroll={onScroll}
        scrollEventThrottle={100}
        testID={testID}
      >
        {props.ListHeaderComponent}
        {entries.length === 0 && props.ListEmptyComponent}
        <Sortable.Grid
          data={entries}
          keyExtractor={({ key }) => key}
          renderItem={({ item }) => (
            <View style={styles.row}>
              <View style={item.key === draggedKey && styles.activeDrag}>
                {renderRow(item, !isDragging && !props.isLocked)}
              </View>
            </View>
          )}
          sortEnabled={!props.isLocked}
          scrollableRef={scroller}
          autoScrollActivationOffset={vs(70)}
          dragActivationDelay={LONG_PRESS}
          overDrag="none"
          activeItemScale={1}
          inactiveItemOpacity={0.6}
          enableActiveItemSnap={false}
          itemEntering={null}
          itemExiting={null}
          onDragStart={({ key }) => {
            vibrate({ iosMethod: 'impactLight' })
            setDraggedKey(key)
          }}
          onDragEnd={(result) =>
            onDragEnd({
              data: [...result.data.map(({ row }) => row), ...data.slice(result.data.length)],
            })
          }
          onActiveItemDropped={() => setDraggedKey(undefined)}
        />
      </Animated.ScrollView>
    </GestureHandlerRootView>
  )
}

const useStyles = makeStyles((colors) => ({
  root: { flex: 1 },
  // Opaque, since a dragged one passes over the others.
  row: { backgroundColor: colors.black },
  activeDrag: { backgroundColor: colors.twelvePercentWhite },
}))
