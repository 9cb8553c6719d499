import type { Failure } from '@/core/failure'
import { createReducer, processReducers } from '@/core/reducerUtils'

/** The slices whose cache files can be read back. The Bibles come back with the stored state. */
export type CachedSlice = 'countries' | 'languages' | 'films'

declare module '@/core/actions' {
  interface ActionPayloads {
    INIT_JSON_START: undefined
    INIT_JSON_SUCCESS: Partial<Record<CachedSlice, object>>
    INIT_JSON_FAILED: { error: Failure }
  }
}

export interface JsonStoreState {
  /** Whether the cache files have been read back into the store. */
  initialized: boolean
}

export const initialState: JsonStoreState = { initialized: false }

export const jsonStoreReducer = processReducers(initialState, [
  createReducer<JsonStoreState>({
    INIT_JSON_SUCCESS(slice) {
      slice.initialized = true
    },
  }),
])
