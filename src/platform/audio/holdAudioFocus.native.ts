import { requireOptionalNativeModule } from 'expo'

import { onHeadphonesUnplugged } from './onHeadphonesUnplugged'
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
  /** "lent" during a call or the like, after which Android gives the focus back. */
  let state: 'none' | 'held' | 'lent' = 'none'

  function release() {
    state = 'none'
    focus?.abandon()
  }

  player.subscribe(({ type }) => {
    if (type !== 'state') return
    if (!player.isPlaying()) return state === 'held' && release()
    // Only once: behind the lock screen, Android may refuse a request.
    if (state === 'held') return
    if (focus.request()) state = 'held'
    else player.pause()
  })

  focus.addListener('onLost', ({ isTemporary }) => {
    state = isTemporary && state !== 'none' ? 'lent' : 'none'
    player.pause()
  })
  focus.addListener('onRegained', () => {
    if (state !== 'lent') return
    state = 'held'
    player.play()
    if (!player.isPlaying()) release()
  })
  // Whoever takes them off for a call does not want the loudspeaker after it.
  onHeadphonesUnplugged(() => state === 'lent' && release())
}
