import { configureStore, type Middleware } from '@reduxjs/toolkit'

import { createApi, type Api } from '@/services/api'
import { queryCacheMiddleware } from '@/services/queryCache'

import { queueCatalogue } from './queueCatalogue'
import { rootReducer } from './rootReducer'
import type { RootState } from './rootState'
import type { ThunkLoaders } from './shared/queuedAction'
import { createQueueMiddleware } from './shared/queueMiddleware'
import { getApiToken } from './shared/selectors'
import type { AppStore } from './shared/storeHooks'

export interface StoreOptions {
  preloadedState?: Partial<RootState>
  /** The thunks that the offline queue can replay. */
  catalogue?: ThunkLoaders
  middleware?: Middleware[]
}

/** The bare store; `createAppStore` adds persistence. */
export function configureAppStore({
  preloadedState,
  catalogue = queueCatalogue,
  middleware = [],
}: StoreOptions = {}): AppStore {
  const getPresentToken = () => getApiToken(store.getState())
  const api: Api = createApi(getPresentToken)
  const store: AppStore = configureStore({
    reducer: rootReducer,
    preloadedState,
    // The state holds the user's token.
    devTools: __DEV__,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({
        thunk: { extraArgument: api },
        // Both checks walk whole Bibles on every action.
        immutableCheck: false,
        serializableCheck: false,
      }).concat(
        createQueueMiddleware(catalogue, createApi(getPresentToken, { isRepeated: true })),
        queryCacheMiddleware,
        ...middleware,
      ),
    // By default query results are batched until the next frame, which never comes while the screen
    // is off.
    enhancers: (getDefaultEnhancers) => getDefaultEnhancers({ autoBatch: { type: 'tick' } }),
  })
  return store
}
