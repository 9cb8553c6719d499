import { action } from '@/core/actions'
import type { PlayerTrack } from '@/core/records/player'
import { audioPlayer } from '@/features/player/audioPlayer'
import type { Progress } from '@/platform/audio/types'
import type { AppStore } from '@/store/shared/storeHooks'

import { getUserPlan } from '../planSelectors'
import { finishItem, type CompletedDay } from './completionActions'

/** Seconds from its end within which an item counts as heard. */
const NEAR_END = 2

/**
 * Completes items and days from the player's events, which also arrive in the background. An item
 * that is left earlier keeps its position, and starts there the next time.
 */
export function watchPlanAudio(store: AppStore, onDayCompleted: (day: CompletedDay) => void) {
  function onTrackLeft(track: PlayerTrack, { position, duration }: Progress, mayComplete: boolean) {
    const { id, plan, planPlaylistId } = track
    if (!plan || !planPlaylistId) return
    const item = { planId: plan.id, planPlaylistId, playlistItemId: id }
    // The real duration: the one in the item's record can be far off.
    const isAtEnd = duration > 0 && position > 0 && Math.abs(duration - position) <= NEAR_END
    const isHeard = isAtEnd && mayComplete
    const elapsedTime = isHeard ? 0 : Math.floor(position)
    store.dispatch(action('PLAN_ITEM_LEFT', { ...item, elapsedTime }))

    const isStarted = plan.startDate || getUserPlan(store.getState(), plan.id)?.startDate
    if (!isHeard || !isStarted) return
    const day = store.dispatch(finishItem(item))
    if (day) onDayCompleted(day)
  }

  return audioPlayer.subscribe((event) => {
    const track = audioPlayer.getTrack()
    if (event.type === 'queueEnded') onTrackLeft(event.track, event.progress, true)
    // Without a next track the player was switched off.
    if (event.type === 'trackChanged' && event.lastTrack) {
      onTrackLeft(event.lastTrack, event.lastProgress, track !== undefined)
    }
    // Saved now, since a link that launches the app takes over the player before it has its queue.
    if (event.type === 'state' && event.state === 'paused' && track) {
      onTrackLeft(track, audioPlayer.getProgress(), false)
    }
  })
}
