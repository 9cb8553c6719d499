import { useEffect } from 'react'

import { isLoadDue, type LoadState } from '@/core/loadState'
import type { AppThunk } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'

import { useAppDispatch, useAppSelector, useAppStore } from '../storeHooks'
import { useHasConnection } from './useHasConnection'
import { useOnReconnect } from './useOnReconnect'

/**
 * Runs `load` whenever it is due. Both arguments must be memoised. A list that is held counts as
 * neither loading nor failed; one that is not held counts as failed while there is no connection.
 */
export function useLoadWhenDue(
  selectState: (state: RootState) => LoadState | undefined,
  load: (() => AppThunk<unknown>) | undefined,
) {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const state = useAppSelector(selectState)

  useEffect(() => {
    // Asked of the store, since another hook may have begun the load after this one was drawn.
    if (load && isConnected && isLoadDue(selectState(store.getState()))) dispatch(load())
  }, [dispatch, store, selectState, load, isConnected, state])

  const retry = () => {
    if (load && selectState(store.getState())?.error) dispatch(load())
  }
  useOnReconnect(retry)

  const isHeld = Boolean(state?.cacheUntil)
  const isMissing = load !== undefined && !isHeld
  const hasFailed = isMissing && (!isConnected || Boolean(state?.error))
  return { isLoading: isMissing && !hasFailed, hasFailed, retry }
}
