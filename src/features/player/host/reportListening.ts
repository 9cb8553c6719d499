import { events, fireEvent } from '@/core/analytics'
import type { PlayerTrack } from '@/core/records/player'
import { appState } from '@/platform/appState/appState'
import type { RootState } from '@/store/rootState'
import type { AppStore } from '@/store/shared/storeHooks'

import { audioPlayer } from '../audioPlayer'
import { getIsBibleMode } from '../playerSelectors'

function describe({ id, filesetId, ...track }: PlayerTrack, state: RootState) {
  if (getIsBibleMode(state)) {
    const [, bookId, chapter] = id.split('-')
    return { filesetId, bookId, chapter, playlistId: null, planId: null }
  }
  return {
    filesetId,
    bookId: track.bookId,
    chapter: track.chapterEnd,
    playlistId: state.playlists.currentPlaylistId || state.plans.currentPlanPlaylistId,
    planId: state.plans.currentPlanId,
  }
}

/** Reports how long a track was played, at each pause and change of track. */
export function reportListening(store: AppStore) {
  let heard: { id: string; startedAt: number; attributes: object } | undefined

  return audioPlayer.subscribe((event) => {
    if (event.type !== 'state') return
    const track = audioPlayer.getTrack()
    const ended = heard
    // Described when playback starts, since a sign-out changes the store before it ends.
    heard =
      event.state === 'playing' && track
        ? { id: track.id, startedAt: Date.now(), attributes: describe(track, store.getState()) }
        : undefined

    if (!ended || (event.state !== 'paused' && track?.id === ended.id)) return
    const playtime = Math.floor((Date.now() - ended.startedAt) / 1000)
    const isOnBackground = appState.current() === 'background'
    if (playtime > 1)
      fireEvent(events.AUDIO_STOP, { ...ended.attributes, playtime, isOnBackground })
  })
}
