import { useSyncExternalStore } from 'react'

import { subscribeInFront } from '@/platform/appState/subscribeInFront'

import { audioPlayer } from './audioPlayer'

const usePlayerValue = <Value>(read: () => Value) =>
  useSyncExternalStore(audioPlayer.subscribe, read)

export const usePlaybackState = () => usePlayerValue(audioPlayer.getState)

/** True from the press of "play" on, also while buffering. */
export const useIsPlaying = () => usePlayerValue(audioPlayer.isPlaying)

const subscribePosition = subscribeInFront(audioPlayer.subscribe)

/** For a value that changes with the position. In the background its caller does not re-render. */
export const usePositionValue = <Value>(read: () => Value) =>
  useSyncExternalStore(subscribePosition, read)

/**
 * In whole seconds, so that its caller re-renders once a second. Call it in the smallest component.
 */
export function useProgress() {
  const position = usePositionValue(() => Math.floor(audioPlayer.getProgress().position))
  const duration = usePositionValue(() => Math.floor(audioPlayer.getProgress().duration))
  return { position, duration }
}
