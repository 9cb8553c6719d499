import {
  createDynamicMiddleware,
  type Dispatch,
  type Middleware,
  type Reducer,
  type UnknownAction,
} from '@reduxjs/toolkit'

import type { rtkHlxApi } from './rtkHlxApi'

// The store's place for the cached queries. The first screen needs none, and their library would be
// the largest part of the first script, so `rtkHlxApi` attaches itself when a screen imports it.

type Queries = typeof rtkHlxApi
type QueryCache = ReturnType<Queries['reducer']>

const { middleware, addMiddleware } = createDynamicMiddleware()
let attached: Queries | undefined
let storeDispatch: Dispatch | undefined

export function attachQueries(queries: Queries) {
  attached = queries
  addMiddleware(queries.middleware)
  // Reducer and middleware set themselves up with their first action, and no query runs before that.
  storeDispatch?.(queries.util.resetApiState())
}

export const queryCacheMiddleware: Middleware = (store) => {
  storeDispatch = store.dispatch
  return middleware(store)
}

/** The queries' selectors take an empty record for an empty cache. */
export const queryCacheReducer: Reducer<QueryCache> = (state = {} as QueryCache, action) =>
  attached?.reducer(state, action) ?? state

/** Also drops the running requests and their timers, which live outside the state. */
export const resetQueries = () => (dispatch: Dispatch<UnknownAction>) => {
  if (attached) dispatch(attached.util.resetApiState())
}
