import { DataRetrievalTypes } from '@/core/appTypes'
import type { LoadState, PaginationState } from '@/core/loadState'
import type { Outcome } from '@/core/thunkUtils'

import { reportFailure } from '../failures/reportFailure'

type PagedState = LoadState & PaginationState

/** A further page exists, and no page is on its way. */
const isNextPageDue = ({ loading, loadingMore, refreshing, meta }: PagedState) =>
  !loading && !loadingMore && !refreshing && (meta.lastPage ?? 0) > meta.currentPage

/** The props with which `List` pages and refreshes. Without `load` it does neither. */
export function getPaging(
  state: PagedState,
  isConnected: boolean,
  load: ((retrievalType: DataRetrievalTypes) => Promise<Outcome>) | undefined,
) {
  return {
    isRefreshing: state.refreshing,
    isLoadingMore: state.loadingMore,
    onRefresh: load && (() => void reportFailure(load(DataRetrievalTypes.REFRESH))),
    onLoadMore() {
      if (isConnected && isNextPageDue(state)) void load?.(DataRetrievalTypes.NEXT_PAGE)
    },
  }
}
