import { useEffect, useEffectEvent } from 'react'

import { isLoadDue, type LoadState } from '@/core/loadState'
import type { AppThunk } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'

import { useAppDispatch, useAppSelector, useAppStore } from '../storeHooks'
import { useHasConnection } from './useHasConnection'
import { useOnRetry } from './useOnRetry'

/**
 * Runs `load` whenever its data is due, and again after a failure when it may work (`useOnRetry`).
 * `load` must be memoised; without one nothing is loaded. Data that is present counts as neither
 * loading nor failed; missing data counts as failed while there is no connection.
 */
export function useLoadWhenDue(
  selectState: (state: RootState) => LoadState | undefined,
  load: (() => AppThunk<unknown>) | undefined,
  getIsDue = (state: RootState) => isLoadDue(selectState(state)),
) {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const state = useAppSelector(selectState)

  // Reads the store, since another hook may have begun the load after this one rendered.
  const isDue = useEffectEvent(() => getIsDue(store.getState()))
  useEffect(() => {
    if (load && isConnected && isDue()) dispatch(load())
  }, [dispatch, load, isConnected, state])

  useOnRetry(() => {
    if (load && selectState(store.getState())?.error) dispatch(load())
  })

  const isHeld = Boolean(state?.cacheUntil)
  const isMissing = load !== undefined && !isHeld
  const hasFailed = isMissing && (!isConnected || Boolean(state?.error))
  return { isLoading: isMissing && !hasFailed, hasFailed }
}
