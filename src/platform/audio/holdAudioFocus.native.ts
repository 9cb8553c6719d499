import { requireOptionalNativeModule } from 'expo'

import type { HoldAudioFocus } from './types'

interface AudioFocus {
  /** False if the app may not be heard now, as during a call. */
  request(): boolean
  abandon(): void
  addListener(event: 'onLost', listener: (loss: { isTemporary: boolean }) => void): unknown
  addListener(event: 'onRegained', listener: () => void): unknown
}

/** The app's own module, on Android. On iOS, expo-audio's session does the same. */
const focus = requireOptionalNativeModule<AudioFocus>('AudioFocus')

/**
 * Keeps other apps silent from "play" to "pause". Left to expo-audio, their music would start at
 * every seek and between two tracks, and a call would no longer pause the player.
 */
export const holdAudioFocus: HoldAudioFocus = (player) => {
  if (!focus) return
  let isInterrupted = false

  player.subscribe(({ type }) => {
    if (type !== 'state') return
    if (player.isPlaying()) {
      isInterrupted = false
      if (!focus.request()) player.pause()
    } else if (!isInterrupted) focus.abandon()
  })

  focus.addListener('onLost', ({ isTemporary }) => {
    isInterrupted = isTemporary && (isInterrupted || player.isPlaying())
    player.pause()
  })
  focus.addListener('onRegained', () => {
    if (isInterrupted) player.play()
  })
}
