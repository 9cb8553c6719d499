import { Asset } from 'expo-asset'
import type { AudioPlaylist } from 'expo-audio'

import defaultArtwork from '@/resources/images/player_artwork.png'

import type { AudioTrack } from './types'

const OPTIONS = {
  showNextTrack: true,
  showPreviousTrack: true,
  // By default, iOS treats a track that is still loading as a live stream.
  isLiveStream: false,
  // By default, these keys of headphones and cars move by a tenth of a second on Android.
  seekForwardIntervalSeconds: 10,
  seekBackwardIntervalSeconds: 10,
}

/** In an Android release build an image is a resource name, but the lock screen needs a URL. */
async function copyDefaultArtwork() {
  const { name, type, hash, uri } = Asset.fromModule(defaultArtwork)
  const { localUri } = await new Asset({ name, type, hash, uri }).downloadAsync()
  return localUri ?? undefined
}

/**
 * The lock-screen and notification controls. Android rebuilds its media session each time they are
 * activated, so a new track only changes the details.
 */
export function createLockScreen(player: AudioPlaylist) {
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
      isOn = false
      player.clearLockScreenControls()
    },
  }
}
