/*
 * Connects the play button and the rows of a playlist screen with the shared audio player.
 * Everything depends on whether the player's current track belongs to this playlist: if it does, a
 * press can pause, resume or skip within the queue, and if not, a new queue is started. Starting a
 * queue opens the reader through a callback, resuming opens it directly, and neither does so once
 * this screen has lost focus.
 */
import { useNavigation } from '@react-navigation/native'

import type { PlaylistItemRow } from '@/components/rows/playlistItemRows'
import { showNoContent } from '@/components/failures/showNoContent'
import { PlanPlaylistReaderTypes } from '@/core/appTypes'
import type { Playlist } from '@/core/records/playlist'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { audioPlayer } from '@/features/player/audioPlayer'
import { skipToTrack, startPlaylistItems } from '@/features/player/playlist/playlistAudioActions'
import { useIsPlaying } from '@/features/player/usePlayback'
import { getHasConnection } from '@/store/shared/selectors'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { canOpenItems } from '../../canOpenItems'
import { getPlayingPlaylistId } from '../../playlistSelectors'

export function usePlaylistPlayback({ id: playlistId, items }: Playlist) {
  const { dispatch, getState } = useAppStore()
  const navigation = useNavigation<ScreenNavigation>()
  const currentItemId = useAppSelector((state) =>
    getPlayingPlaylistId(state) === playlistId ? state.player.currentTrack.id : undefined,
  )
  const isCurrent = currentItemId !== undefined
  const isPlaying = useIsPlaying() && isCurrent

  function openReader(itemId?: string) {
    // A queue may be ready only after the user has left; without this check the reader would open
    // over another screen.
    if (!navigation.isFocused()) return
    const readerMode = PlanPlaylistReaderTypes.PLAYLIST
    navigation.navigate(Routes.PLAN_PLAYLIST_READER, { readerMode, itemId })
  }

  function startPlaylist(itemId?: string) {
    if (!canOpenItems(getState(), items)) return showNoContent('connectToANetworkTo')
    void dispatch(
      startPlaylistItems({
        playlistId,
        playlistItem: itemId ? { id: itemId } : undefined,
        shouldPlay: true,
        onPlaylistStart: () => openReader(itemId),
      }),
    )
  }

  /**
   * Whether the passages have changed since the queue was made. Offline the queue is incomplete
   * anyway, and stays.
   */
  function isQueueOutdated() {
    // The order counts as well: a queue of "1,2" is outdated for passages "2,1".
    const getIds = (list: readonly { id: string }[]) => list.map(({ id }) => id).join()
    return (
      getHasConnection(getState()) &&
      getIds(audioPlayer.getQueue()) !== getIds(items.filter(hasItemAudio))
    )
  }

  function onPlayPress() {
    if (isPlaying) return audioPlayer.pause()
    if (!items.some(hasItemAudio)) return
    if (!isCurrent || isQueueOutdated()) {
      // Rebuilding an outdated queue starts again at the current passage. If another playlist is
      // playing, or the current passage has been removed, `find` gives nothing and no starting
      // passage is passed.
      return startPlaylist(items.find(({ id }) => id === currentItemId)?.id)
    }
    audioPlayer.play()
    openReader()
  }

  async function playItem(itemId: string) {
    // Must be awaited, because the next check compares the player's track after the skip.
    await dispatch(skipToTrack({ trackId: itemId, shouldPlay: true }))
    // A passage that cannot be heard can still be read.
    if (audioPlayer.getTrack()?.id !== itemId) openReader(itemId)
  }

  function onItemPress({ id }: PlaylistItemRow) {
    if (id === undefined) showNoContent('thereIsNoContentAvailable')
    else if (isCurrent) void playItem(String(id))
    else startPlaylist(String(id))
  }

  return { currentItemId, isPlaying, onPlayPress, onItemPress }
}
