import type { FlashListProps, FlashListRef } from '@shopify/flash-list'
import {
  useCallback,
  useImperativeHandle,
  useMemo,
  useRef,
  type ReactElement,
  type Ref,
} from 'react'
import { View } from 'react-native'

import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import type { ListRow } from '../rows/ListRow'
import { SectionHeader } from './SectionHeader'
import { Text } from '../Text'
import { Touchable } from '../controls/Touchable'
import { getListEntries, type ListEntry, type ListItemRecord } from './listEntries'
import { PerformantList, type PagingOptions } from './PerformantList'
import { useRowRenderer, type RowOptions } from './useRowRenderer'

export interface ListHandle {
  /** Brings the row at that position of the first section into view. */
  scrollToRow(index: number): void
  scrollToTop(): void
}

type ScrollOptions = Pick<
  FlashListProps<unknown>,
  'contentContainerStyle' | 'drawDistance' | 'style' | 'onScroll' | 'onScrollBeginDrag' | 'testID'
>

interface Props<Row extends ListRow> extends RowOptions<Row>, PagingOptions, ScrollOptions {
  /** Memoise it: a new array triggers a new layout. */
  data: ListItemRecord<Row>[]
  /** Whether sections have headers. */
  hasSections?: boolean
  /**
   * False for a short list inside a page that scrolls; then every row is rendered, without paging.
   */
  scrollable?: boolean
  ListHeaderComponent?: ReactElement | null
  ListFooterComponent?: ReactElement | null
  ListEmptyComponent?: ReactElement | null
  listRef?: Ref<ListHandle>
}

const getKey = ({ key }: { key: string }) => key
const getKind = ({ kind }: { kind: string }) => kind

/** The app's list of rows in sections. For rows that the user sorts, see `ReorderableList`. */
export function List<Row extends ListRow>(props: Props<Row>) {
  const {
    data,
    hasSections = true,
    scrollable = true,
    listRef,
    testID = 'list',
    onItemPressed,
    onVerifiedIconPress,
    itemsCanSwipe,
    rightSwipeActions,
    leftSwipeActions,
    ...listProps
  } = props
  const renderRow = useRowRenderer(props)
  const entries = useMemo(() => getListEntries(data, hasSections), [data, hasSections])
  const list = useRef<FlashListRef<ListEntry<Row>>>(null)

  useImperativeHandle(listRef, () => ({
    scrollToTop: () => list.current?.scrollToOffset({ offset: 0, animated: false }),
    scrollToRow(row) {
      const index = entries.findIndex((entry) => entry.kind === 'row' && entry.index === row)
      if (index >= 0) void list.current?.scrollToIndex({ index, animated: true })
    },
  }))

  const renderEntry = useCallback(
    ({ item }: { item: ListEntry<Row> }) => {
      if (item.kind === 'row') return renderRow(item)
      if (item.kind === 'footer') {
        return <MoreFooter section={item.section} count={item.hiddenRows} />
      }
      return <Heading section={item.section} />
    },
    [renderRow],
  )

  if (!scrollable) {
    return (
      <View style={[props.style, props.contentContainerStyle]} testID={testID}>
        {props.ListHeaderComponent}
        {entries.length === 0 && props.ListEmptyComponent}
        {entries.map((item) => (
          <View key={item.key}>{renderEntry({ item })}</View>
        ))}
        {props.ListFooterComponent}
      </View>
    )
  }

  return (
    <PerformantList
      {...listProps}
      ref={list}
      data={entries}
      keyExtractor={getKey}
      getItemType={getKind}
      renderItem={renderEntry}
      testID={testID}
    />
  )
}

function Heading({ section }: { section: ListItemRecord }) {
  const { title = '', titleStyle, rightTitle, rightTitleStyle, onRightTitlePress } = section
  return (
    <SectionHeader {...{ title, titleStyle, rightTitle, rightTitleStyle, onRightTitlePress }} />
  )
}

function MoreFooter({ section, count }: { section: ListItemRecord; count: number }) {
  const styles = useStyles()
  const text = `+ ${translateText('numberMore', { number: count })}`

  function showAll() {
    section.setCurrentSection?.(section.title ?? '')
    section.setSectionMaxLength?.(section.dataLength ?? 0)
  }

  return (
    <Touchable aria-label={text} onPress={showAll} style={styles.footer} testID="list-more">
      <Text variant="subtitleTwo" color="bodyText">
        {text}
      </Text>
    </Touchable>
  )
}

const useStyles = makeStyles(() => ({
  footer: { minHeight: vs(56), justifyContent: 'center', paddingHorizontal: layout.SCREEN_MARGIN },
}))
