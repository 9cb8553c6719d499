import { Asset } from 'expo-asset'

import defaultArtwork from '@/resources/images/player_artwork.png'

import type { AudioTrack, RemoteCommand } from './types'

/** Missing in some browsers, which then have no lock-screen controls. */
const getSession = (): MediaSession | undefined => navigator.mediaSession

export function listenToMediaKeys(onCommand: (command: RemoteCommand) => void) {
  const session = getSession()
  session?.setActionHandler('play', () => onCommand({ command: 'play' }))
  session?.setActionHandler('pause', () => onCommand({ command: 'pause' }))
  session?.setActionHandler('stop', () => onCommand({ command: 'pause' }))
  session?.setActionHandler('nexttrack', () => onCommand({ command: 'next' }))
  session?.setActionHandler('previoustrack', () => onCommand({ command: 'previous' }))
  session?.setActionHandler('seekto', ({ seekTime = 0 }) =>
    onCommand({ command: 'seek', position: seekTime }),
  )
}

export function showOnLockScreen(track: AudioTrack | undefined) {
  const session = getSession()
  if (!session) return
  session.metadata = track
    ? new MediaMetadata({
        title: track.title,
        artist: track.artist,
        album: track.album,
        artwork: [{ src: track.artwork || Asset.fromModule(defaultArtwork).uri }],
      })
    : null
}
