import { action } from '@/core/actions'
import type { PlayerTrack } from '@/core/records/player'
import { audioPlayer } from '@/features/player/audioPlayer'
import { appState } from '@/platform/appState/appState'
import type { Progress } from '@/platform/audio/types'
import type { AppStore } from '@/store/shared/storeHooks'

import { findDay, getUserPlan } from '../planSelectors'
import { finishItem, passOverItem, type CompletedDay } from './completionActions'

/** An item counts as heard when it is left this many seconds before its end. */
const NEAR_END = 2

/**
 * Completes items and days as the user hears them. It follows the player's events, which also come
 * in the background. An item that is left earlier continues from there the next time.
 */
export function watchPlanAudio(store: AppStore, onDayCompleted: (day: CompletedDay) => void) {
  function onTrackLeft(track: PlayerTrack, { position, duration }: Progress, mayComplete: boolean) {
    const { id, plan, planPlaylistId } = track
    if (!plan || !planPlaylistId) return
    const item = { planId: plan.id, planPlaylistId, playlistItemId: id }
    // The recording's own duration, since the one in the item's record can be far off.
    const isAtEnd = duration > 0 && position > 0 && Math.abs(duration - position) <= NEAR_END
    const isHeard = isAtEnd && mayComplete
    const elapsedTime = isHeard ? 0 : Math.floor(position)
    store.dispatch(action('PLAN_ITEM_LEFT', { ...item, elapsedTime }))

    const isStarted = plan.startDate || getUserPlan(store.getState(), plan.id)?.startDate
    if (!isStarted) return
    const day = store.dispatch(isHeard ? finishItem(item) : passOverItem(item))
    if (day) onDayCompleted(day)
  }

  function saveCurrent() {
    const track = audioPlayer.getTrack()
    const progress = audioPlayer.getProgress()
    // The end of a queue also pauses, but its last item begins anew.
    const hasEnded = progress.position === progress.duration
    if (track && !hasEnded) onTrackLeft(track, progress, false)
  }

  audioPlayer.setSavedPositions(({ id, plan, planPlaylistId }) => {
    if (!plan || !planPlaylistId) return undefined
    const day = findDay(getUserPlan(store.getState(), plan.id), planPlaylistId)
    return day?.playlist.items.find((item) => item.id === id)?.elapsedTime
  })

  const unsubscribe = audioPlayer.subscribe((event) => {
    if (event.type === 'queueEnded') onTrackLeft(event.track, event.progress, true)
    // If no track follows, the player was switched off, and the item does not count as heard.
    if (event.type === 'trackChanged' && event.lastTrack) {
      onTrackLeft(event.lastTrack, event.lastProgress, audioPlayer.getTrack() !== undefined)
    }
    // A link that starts the app replaces the stored queue, and its position would be lost.
    if (event.type === 'state' && event.state === 'paused') saveCurrent()
  })
  // Behind another app, the system may end this one at any time.
  const unwatch = appState.subscribe((status) => status !== 'active' && saveCurrent())
  return () => {
    unsubscribe()
    unwatch()
  }
}
