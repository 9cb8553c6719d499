import { useCallback } from 'react'

import { isLoadDue, type LoadState, type PaginationState } from '@/core/loadState'

/**
 * A check of whether the data with this load state are due to be loaded. With `useMetaState` they
 * are not while a further page loads or the list refreshes.
 */
export function useCheckStateCallback(
  state: (LoadState & Partial<PaginationState>) | undefined,
  useMetaState = false,
) {
  return useCallback(() => {
    const isPaging = useMetaState && (state?.loadingMore || state?.refreshing)
    return !isPaging && isLoadDue(state)
  }, [state, useMetaState])
}
