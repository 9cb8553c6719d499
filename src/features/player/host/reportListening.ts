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

/**
 * Reports how long each track was played, when it is paused or another one begins. The progress of the
 * position tells, but a seek also moves that. So no more is counted than the time that has passed, which
 * several tracks may share: a phone can report them all at once when the app wakes up.
 */
export function reportListening(store: AppStore) {
  let heard: { id: string; position: number; seconds: number; attributes: object } | undefined
  /** In ms. The time since then has not been counted for any track yet. */
  let countedUntil = 0

  function count() {
    if (!heard) return
    const { position } = audioPlayer.getProgress()
    const step = (position - heard.position) / store.getState().settings.audioSpeed
    const seconds = Math.max(0, Math.min(step, (Date.now() - countedUntil) / 1000))
    heard.seconds += seconds
    heard.position = position
    countedUntil += seconds * 1000
  }

  return audioPlayer.subscribe((event) => {
    if (event.type === 'progress') return count()
    if (event.type !== 'state') return
    const hasBegun = event.lastState !== 'playing' && event.lastState !== 'buffering'
    if (hasBegun) countedUntil = Date.now()
    const track = audioPlayer.getTrack()
    const ended = heard
    // Described when playback starts, since a sign-out changes the store before it ends.
    heard =
      event.state === 'playing' && track
        ? {
            id: track.id,
            position: audioPlayer.getProgress().position,
            seconds: 0,
            attributes: describe(track, store.getState()),
          }
        : undefined

    if (!ended || (event.state !== 'paused' && track?.id === ended.id)) return
    const playtime = Math.round(ended.seconds)
    const isOnBackground = appState.current() === 'background'
    if (playtime > 1)
      fireEvent(events.AUDIO_STOP, { ...ended.attributes, playtime, isOnBackground })
  })
}
