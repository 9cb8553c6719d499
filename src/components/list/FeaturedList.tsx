import { useMemo } from 'react'

import { vs } from '@/theme/scale'

import { useScreenTitle } from '../header/useScreenTitle'
import { LoadFailure } from '../failures/LoadFailure'
import type { ListRow } from '../rows/ListRow'
import { ListItemLoader } from '../loading/ListItemLoader'
import { List } from './List'
import type { PagingOptions } from './PerformantList'
import { useSafeListEnd } from './useSafeListEnd'

interface Props<Row> {
  title: string
  /** Memoise them. */
  rows: Row[]
  source: { isLoading: boolean; hasFailed: boolean; paging: PagingOptions }
  onItemPressed: (row: Row) => void
  testID: string
}

/** The whole screen of the featured playlists or plans. */
export function FeaturedList<Row extends ListRow>({ title, rows, source, ...list }: Props<Row>) {
  const listEnd = useSafeListEnd()
  const data = useMemo(() => [{ data: rows }], [rows])
  useScreenTitle(title)

  const top = { paddingTop: vs(24) }
  if (source.isLoading) return <ListItemLoader containerStyle={top} />
  if (source.hasFailed) return <LoadFailure />
  return (
    <List
      {...list}
      {...source.paging}
      data={data}
      hasSections={false}
      contentContainerStyle={{ ...listEnd, ...top }}
    />
  )
}
