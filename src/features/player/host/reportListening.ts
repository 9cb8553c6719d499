import { events, fireEvent } from '@/core/analytics'
import type { PlayerTrack } from '@/core/records/player'
import { appState } from '@/platform/appState/appState'
import type { RootState } from '@/store/rootState'

import { getIsBibleMode } from '../playerSelectors'

function describe(track: PlayerTrack, state: RootState) {
  if (getIsBibleMode(state)) {
    const [, bookId, chapter] = track.id.split('-')
    return { bookId, chapter, playlistId: null, planId: null }
  }
  return {
    bookId: track.bookId,
    chapter: track.chapterEnd,
    playlistId: state.playlists.currentPlaylistId || state.plans.currentPlanPlaylistId,
    planId: state.plans.currentPlanId,
  }
}

/** Reports the listening that began at `startedAt` and has just been paused. */
export function reportListening(track: PlayerTrack, startedAt: number, state: RootState) {
  const playtime = Math.floor((Date.now() - startedAt) / 1000)
  if (playtime <= 1) return
  fireEvent(events.AUDIO_STOP, {
    ...describe(track, state),
    filesetId: track.filesetId,
    playtime,
    isOnBackground: appState.current() === 'background',
  })
}
