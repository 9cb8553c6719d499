import { useSyncExternalStore } from 'react'

import { audioPlayer } from './audioPlayer'

const usePlayerValue = <Value>(read: () => Value) =>
  useSyncExternalStore(audioPlayer.subscribe, read)

export const usePlaybackState = () => usePlayerValue(audioPlayer.getState)

/** True from the press of "play" on, also while buffering. */
export const useIsPlaying = () => usePlayerValue(audioPlayer.isPlaying)

/**
 * In whole seconds, so that its caller re-renders once a second. Call it in the smallest component.
 */
export function useProgress() {
  const position = usePlayerValue(() => Math.floor(audioPlayer.getProgress().position))
  const duration = usePlayerValue(() => Math.floor(audioPlayer.getProgress().duration))
  return { position, duration }
}
