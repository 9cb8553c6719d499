import type { FlashListRef } from '@shopify/flash-list'
import { useMemo, useRef, type ReactElement } from 'react'
import { Animated, View, type StyleProp, type ViewStyle } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'

import { ListItem } from '../rows/ListItem'
import type { ListRow } from '../rows/ListRow'
import { DraggableRow } from './DraggableRow'
import { getRowEntries, getRowText, type RowEntry } from './listEntries'
import { PerformantList, SHORT_DRAW_DISTANCE } from './PerformantList'
import { useGradualRows } from './useGradualRows'
import { useRowDrag } from './useRowDrag'
import { useRowRenderer, type RowOptions } from './useRowRenderer'

interface Props<Row extends ListRow> extends RowOptions<Row> {
  data: Row[]
  /** `data` holds the rows in their new order; the caller makes it the list's `data` at once. */
  onDragEnd: (result: { data: Row[] }) => void
  /** Disables dragging, for instance while a new order is being sent. */
  isLocked?: boolean
  ListHeaderComponent?: ReactElement | null
  contentContainerStyle?: StyleProp<ViewStyle>
  testID?: string
}

const getKey = ({ key }: { key: string }) => key

/**
 * A list whose rows are lifted by a long press and dragged. The rows are recycled, so what follows
 * the finger is a copy, above the list.
 */
export function ReorderableList<Row extends ListRow>(props: Props<Row>) {
  const { data, onDragEnd, isLocked = false, testID = 'list' } = props
  const styles = useStyles()
  const list = useRef<FlashListRef<RowEntry<Row>>>(null)
  const entries = useMemo(() => getRowEntries(data), [data])
  const shown = useGradualRows(entries)
  const renderRow = useRowRenderer(props)

  const { drag, handlers } = useRowDrag(list, ({ key, to }) => {
    const moved = entries.find((entry) => entry.key === key)
    if (!moved || moved.index === to) return
    const others = data.filter((_, index) => index !== moved.index)
    onDragEnd({ data: [...others.slice(0, to), moved.row, ...others.slice(to)] })
  })
  const lifted = drag && entries.find(({ key }) => key === drag.key)?.row

  return (
    <View style={styles.root} aria-busy={isLocked} testID="reorderable">
      <PerformantList
        testID={testID}
        ref={list}
        data={shown}
        drawDistance={SHORT_DRAW_DISTANCE}
        keyExtractor={getKey}
        renderItem={({ item }) => (
          <DraggableRow rowKey={item.key} index={item.index} {...{ drag, handlers, isLocked }}>
            {renderRow(item)}
          </DraggableRow>
        )}
        ListHeaderComponent={props.ListHeaderComponent}
        contentContainerStyle={props.contentContainerStyle}
      />
      {/* Always mounted: the native side of `Animated` drops a value that no view uses. */}
      <Animated.View
        aria-hidden
        style={[styles.lifted, { transform: [{ translateY: drag?.top ?? handlers.fingerY }] }]}
        testID={lifted && 'lifted-row'}
      >
        {lifted && <ListItem row={lifted} text={getRowText(lifted)} style={styles.activeDrag} />}
      </Animated.View>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  root: { flex: 1, overflow: 'hidden' },
  // Opaque, since it passes over the others.
  lifted: {
    position: 'absolute',
    top: 0,
    width: '100%',
    backgroundColor: colors.page,
  },
  activeDrag: { backgroundColor: colors.tint },
}))
