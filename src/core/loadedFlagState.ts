import { initialLoadState, type LoadState } from './loadState'

/** `loaded` means that the last load succeeded. */
export type LoadedFlagState = LoadState & { loaded: boolean }

export const initialLoadedFlagState = (): LoadedFlagState => ({
  ...initialLoadState,
  loaded: false,
})
