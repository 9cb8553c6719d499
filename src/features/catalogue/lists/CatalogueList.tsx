import type { FlashListProps, FlashListRef } from '@shopify/flash-list'
import { useCallback, useLayoutEffect, useRef, type ReactElement } from 'react'

import { PerformantList, type PagingOptions } from '@/components/list/PerformantList'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { ListItem } from '@/components/rows/ListItem'
import type { ListRow } from '@/components/rows/ListRow'
import type { VerifiedIconPress } from '@/components/rows/VerifiedIcon'
import { ListItemTypes } from '@/core/appTypes'

import { BibleListItem, type BibleItem } from './BibleListItem'

/** Two rows. Each extra row may make the browser download a font for another script. */
const RENDER_AHEAD = 180

export type CatalogueRow = BibleItem | (ListRow & { type: 'LANGUAGE' | 'COUNTRY' })

/** Memoise the rows and both press handlers: rows re-render when one of them changes. */
export interface CatalogueListProps<Row> extends PagingOptions {
  rows: Row[]
  onItemPressed: (row: Row) => void
  onVerifiedIconPress?: VerifiedIconPress
  onScroll?: FlashListProps<Row>['onScroll']
  /** The list returns to its top when this changes. */
  resetKey?: string
  ListHeaderComponent?: ReactElement
  ListFooterComponent?: ReactElement
}

/** Bibles, languages or countries. Unlike `List`, it shows their names as the platform writes them. */
export function CatalogueList<Row extends CatalogueRow>(props: CatalogueListProps<Row>) {
  const { rows, onItemPressed, onVerifiedIconPress, resetKey, ...listProps } = props
  const safeEnd = useSafeListEnd()
  const list = useRef<FlashListRef<Row>>(null)

  useLayoutEffect(() => {
    list.current?.scrollToOffset({ offset: 0, animated: false })
  }, [resetKey])

  const renderItem = useCallback(
    ({ item }: { item: Row }) => {
      const row: CatalogueRow = item
      const onPress = () => onItemPressed(item)
      return row.type === ListItemTypes.BIBLE ? (
        <BibleListItem
          item={row}
          onItemPressed={onPress}
          onVerifiedIconPress={onVerifiedIconPress}
        />
      ) : (
        <ListItem row={row} onPress={onPress} />
      )
    },
    [onItemPressed, onVerifiedIconPress],
  )

  return (
    <PerformantList
      ref={list}
      data={rows}
      renderItem={renderItem}
      contentContainerStyle={safeEnd}
      drawDistance={RENDER_AHEAD}
      testID="catalogue-list"
      {...listProps}
    />
  )
}
