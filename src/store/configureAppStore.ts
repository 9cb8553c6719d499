import { configureStore, type Middleware } from '@reduxjs/toolkit'

import { createApi, type Api } from '@/services/api'
import { queryCacheMiddleware } from '@/services/queryCache'

import { queueCatalogue } from './queueCatalogue'
import { rootReducer } from './rootReducer'
import type { RootState } from './rootState'
import type { ThunkLoaders } from './shared/queuedAction'
import { createQueueMiddleware } from './shared/queueMiddleware'
import type { AppStore } from './shared/storeHooks'

export interface StoreOptions {
  preloadedState?: Partial<RootState>
  /** The thunks that the offline queue can replay. */
  catalogue?: ThunkLoaders
  /** Resolves once the stored state is in the store. */
  whenRestored?: () => Promise<void>
  middleware?: Middleware[]
}

/** The bare store; `createAppStore` adds persistence. */
export function configureAppStore({
  preloadedState,
  catalogue = queueCatalogue,
  whenRestored,
  middleware = [],
}: StoreOptions = {}): AppStore {
  const api: Api = createApi(() => store.getState().session.user.apiToken ?? '')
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
        createQueueMiddleware(catalogue, whenRestored),
        queryCacheMiddleware,
        ...middleware,
      ),
    // By default query results are batched until the next frame, which never comes while the screen
    // is off.
    enhancers: (getDefaultEnhancers) => getDefaultEnhancers({ autoBatch: { type: 'tick' } }),
  })
  return store
}
