import { requireOptionalNativeModule } from 'expo'
import type { AudioPlaylist } from 'expo-audio'

import { isAndroid } from '../os/os'

interface PlaylistExtras {
  prepare(playlist: AudioPlaylist): Promise<void>
  isInCall(): boolean
  isPaused(): boolean
  seek(playlist: AudioPlaylist, seconds: number): Promise<void>
  watch(playlist: AudioPlaylist): Promise<void>
  addListener(event: string, listener: unknown): unknown
  removeAllListeners(event: string): void
}

interface Listeners {
  /** The system has played a track to its end. Comes before the update about the next one. */
  onEnded: () => void
  /** On Android: the lock screen or another app has paused a track that was loading. */
  onPausedWhileLoading: () => void
  /** On iOS: a track has failed, and the system goes on to the next one. */
  onFailed: () => void
  /** On iOS: a call has begun, or another app has taken over the sound. */
  onCall: () => void
  /** On iOS. `isUnplugged` means that headphones were taken off meanwhile. */
  onCallEnded: (event: { isUnplugged: boolean }) => void
  /** On iOS: headphones were taken off. */
  onUnplugged: () => void
  /** On iOS: a car or a watch has paused a track that was loading. */
  onPause: () => void
  /** On iOS: the player is to play, but has to load first. */
  onLoading: () => void
  /** On iOS: the system's audio service has restarted, and the playlist is of no use any more. */
  onReset: () => void
}

/** The app's own module (`modules/audio`) for what expo-audio's playlist lacks. */
const extras = requireOptionalNativeModule<PlaylistExtras>('PlaylistExtras')

/** After an error or "stop", Android plays nothing until it is told to prepare again. */
export const revive = (playlist: AudioPlaylist) => void (isAndroid && extras?.prepare(playlist))

/** Asked only on Android, where a call pauses what plays, but not what loads. */
export const isInCall = () => isAndroid && extras?.isInCall() === true

/** Unlike the library's status, it is also right while a track loads. */
export const isPaused = () => extras?.isPaused() === true

/** On iOS, the library's own `seekTo` may miss the position by several seconds. */
export const seekExactly = async (playlist: AudioPlaylist, seconds: number) =>
  isAndroid ? playlist.seekTo(seconds) : extras?.seek(playlist, seconds)

/** Reports what the library does not. Only one playlist is watched at a time. */
export function watch(playlist: AudioPlaylist, listeners: Listeners) {
  for (const [event, listener] of Object.entries(listeners)) {
    extras?.removeAllListeners(event)
    extras?.addListener(event, listener)
  }
  void extras?.watch(playlist)
}
