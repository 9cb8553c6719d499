import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { translateText } from '@/i18n/translate'

import { CatalogueList, type CatalogueListProps, type CatalogueRow } from './CatalogueList'

/** Rows with their load state, paged or not. */
export interface RowSource<Row> {
  rows: Row[]
  hasFailed: boolean
  isLoading?: boolean
  isLoadingMore?: boolean
  fetchNextPage?: () => void
}

interface Props<Row> extends Omit<CatalogueListProps<Row>, 'rows'> {
  source: RowSource<Row>
}

/** A source's rows, or why there are none. If a later page fails, the list ends with the error. */
export function CatalogueRows<Row extends CatalogueRow>({ source, ...listProps }: Props<Row>) {
  const { rows, hasFailed } = source

  if (rows.length === 0) {
    if (source.isLoading) return <LoadingIndicator />
    if (hasFailed) return <LoadFailure />
    return <EmptyList hasImage={false} title={translateText('noResultsFound')} />
  }

  return (
    <CatalogueList
      {...listProps}
      rows={rows}
      onLoadMore={source.fetchNextPage}
      isLoadingMore={source.isLoadingMore}
      ListFooterComponent={hasFailed ? <LoadFailure isFooter /> : undefined}
    />
  )
}
