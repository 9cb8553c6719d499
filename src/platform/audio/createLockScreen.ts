import { Asset } from 'expo-asset'
import type { AudioPlayer } from 'expo-audio'

import defaultArtwork from '@/resources/images/player_artwork.png'

import { isAndroid } from '../os/os'
import type { AudioTrack } from './types'

/** By default, iOS treats a track that is still loading as a live stream. */
const OPTIONS = { showSeekBackward: true, showSeekForward: true, isLiveStream: false }

/** In an Android release build an image is a resource name, but the lock screen needs a URL. */
async function copyDefaultArtwork() {
  const { name, type, hash, uri } = Asset.fromModule(defaultArtwork)
  const { localUri } = await new Asset({ name, type, hash, uri }).downloadAsync()
  return localUri ?? undefined
}

/**
 * The lock-screen and notification controls. They are activated as rarely as possible: each time,
 * Android rebuilds its media session and iOS adds handlers that it never removes, so that one
 * headset press would fire twice.
 */
export function createLockScreen(player: AudioPlayer) {
  let ownArtwork: Promise<string | undefined> | undefined
  let shown: AudioTrack | undefined
  let isOn = false

  return {
    async show(track: AudioTrack) {
      if (track === shown) return
      shown = track
      const artworkUrl =
        track.artwork || (await (ownArtwork ??= copyDefaultArtwork().catch(() => undefined)))
      if (track !== shown) return

      const { title, artist, album: albumTitle } = track
      const metadata = { title, artist, albumTitle, artworkUrl }
      if (isOn) player.updateLockScreenMetadata(metadata)
      else player.setActiveForLockScreen(true, metadata, OPTIONS)
      isOn = true
    },

    isOn: () => isOn,

    clear() {
      shown = undefined
      if (isAndroid) {
        player.clearLockScreenControls()
        isOn = false
      } else {
        // The buttons stay visible, but have nothing to play.
        player.replace({})
        player.updateLockScreenMetadata({ title: '', artist: '', albumTitle: '' })
      }
    },
  }
}
