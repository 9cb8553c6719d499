/*
 * Lowers `loaded` when a load starts and raises it on success; `failLoad` leaves it false, so a
 * failure needs no wrapper here.
 */
import { finishLoad, initialLoadState, startLoad, type LoadState } from './loadState'

/** `loaded` means that the last load succeeded. */
export type LoadedFlagState = LoadState & { loaded: boolean }

export const initialLoadedFlagState = (): LoadedFlagState => ({
  ...initialLoadState,
  loaded: false,
})

export function startFlaggedLoad(state: LoadedFlagState) {
  startLoad(state)
  state.loaded = false
}

export function finishFlaggedLoad(state: LoadedFlagState) {
  finishLoad(state)
  state.loaded = true
}
