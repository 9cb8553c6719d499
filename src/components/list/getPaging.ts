import { DataRetrievalTypes } from '@/core/appTypes'
import type { LoadState, PaginationState } from '@/core/loadState'
import type { Outcome } from '@/core/thunkUtils'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'

import { reportFailure } from '../failures/reportFailure'

type PagedState = LoadState & PaginationState

/** A further page exists, and no page is on its way. */
export const isNextPageDue = ({ loading, loadingMore, refreshing, meta }: PagedState) =>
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
    onRefresh:
      load &&
      (() => {
        if (isConnected) void reportFailure(load(DataRetrievalTypes.REFRESH))
        else showNoConnectionDialog()
      }),
    onLoadMore() {
      if (isConnected && isNextPageDue(state)) void load?.(DataRetrievalTypes.NEXT_PAGE)
    },
  }
}
