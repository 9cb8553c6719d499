import { requireOptionalNativeModule } from 'expo'
import type { AudioPlaylist } from 'expo-audio'

import { isAndroid } from '../os/os'

interface PlaylistExtras {
  prepare(playlist: AudioPlaylist): Promise<void>
  isInCall(): boolean
  seek(playlist: AudioPlaylist, seconds: number): Promise<void>
  watch(playlist: AudioPlaylist): void
  addListener(event: 'onFailed', listener: () => void): unknown
}

/** The app's own module (`modules/audio`) for what expo-audio's playlist lacks. */
const extras = requireOptionalNativeModule<PlaylistExtras>('PlaylistExtras')

/** After an error, Android plays nothing until it is told to prepare again. */
export const revive = (playlist: AudioPlaylist) => void (isAndroid && extras?.prepare(playlist))

/** Asked only on Android, where a call pauses what plays, but not what loads. */
export const isInCall = () => isAndroid && extras?.isInCall() === true

/** On iOS, the library's own `seekTo` may miss the position by several seconds. */
export const seekExactly = async (playlist: AudioPlaylist, seconds: number) =>
  isAndroid ? playlist.seekTo(seconds) : extras?.seek(playlist, seconds)

/** On iOS, the library doesn't report a track that fails. The system goes on to the next one. */
export function onTrackFailed(playlist: AudioPlaylist, listener: () => void) {
  if (isAndroid) return
  extras?.addListener('onFailed', listener)
  extras?.watch(playlist)
}
