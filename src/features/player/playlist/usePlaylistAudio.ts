import { AudioSourceTypes } from '@/core/appTypes'
import { useAppSelector } from '@/store/shared/storeHooks'

/** Which playlist, and which of its items, the player is on. */
export function usePlaylistAudio() {
  return {
    currentPlaylistId: useAppSelector(({ playlists }) => playlists.currentPlaylistId),
    currentPlaylistItemId: useAppSelector(({ player }) => player.currentTrack.id),
    isPlaylistMode: useAppSelector(({ player }) => player.mode === AudioSourceTypes.PLAYLIST),
  }
}
