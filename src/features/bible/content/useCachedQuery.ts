import type { SerializedError } from '@reduxjs/toolkit'
import { useEffect, useMemo } from 'react'
import { shallowEqual } from 'react-redux'

import type { AppThunk } from '@/core/thunkUtils'
import type { QueryError } from '@/services/serviceBaseQuery'
import type { RootState } from '@/store/rootState'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

interface Result<Data> {
  data?: Data
  isUninitialized: boolean
  isLoading: boolean
  isError: boolean
  error?: QueryError | SerializedError
}

interface Endpoint<Request, Data> {
  select: (request: Request) => (state: RootState) => Result<Data>
  initiate: (
    request: Request,
    options?: { subscribe?: boolean; forceRefetch?: boolean },
  ) => AppThunk<{ unsubscribe: () => void }>
}

export interface CachedQuery<Data = unknown> extends Pick<Result<Data>, 'data' | 'error'> {
  isFetching: boolean
  isError: boolean
  refetch: () => unknown
}

/**
 * Sends a cached query, unless its data is there, and holds that in the cache. `request` must be
 * memoised; without one there is no query. Simpler than the library's own hook, which would slow down
 * each render of the reader.
 */
export function useCachedQuery<Request, Data>(
  endpoint: Endpoint<Request, Data>,
  request: Request | undefined,
): CachedQuery<Data> {
  const dispatch = useAppDispatch()
  const select = useMemo(() => request && endpoint.select(request), [endpoint, request])
  // Not all of the result: the id and time of a request would only re-render.
  const result = useAppSelector((state) => {
    if (!select) return { isFetching: false, isError: false }
    const { data, isUninitialized, isLoading, isError, error } = select(state)
    // At the first render, the request is only about to be sent.
    return { data, isFetching: isLoading || isUninitialized, isError, error }
  }, shallowEqual)

  useEffect(
    () => (request ? dispatch(endpoint.initiate(request)).unsubscribe : undefined),
    [dispatch, endpoint, request],
  )

  return {
    ...result,
    refetch: () =>
      request && dispatch(endpoint.initiate(request, { subscribe: false, forceRefetch: true })),
  }
}
