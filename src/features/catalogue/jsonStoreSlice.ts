import { processReducers } from '@/core/reducerUtils'

export interface JsonStoreState {
  /** Whether the JSON cache files have been read back into the store. */
  initialized: boolean
}

export const initialState: JsonStoreState = { initialized: false }

export const jsonStoreReducer = processReducers(initialState, [])
