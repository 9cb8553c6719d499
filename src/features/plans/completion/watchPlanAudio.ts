import type { PlayerTrack } from '@/core/records/player'
import { audioPlayer } from '@/features/player/audioPlayer'
import type { Progress } from '@/platform/audio/types'
import type { AppStore } from '@/store/shared/storeHooks'

import { getUserPlan } from '../planSelectors'
import { finishItem, type CompletedDay } from './completionActions'

/** Seconds from its end within which an item counts as heard. */
const NEAR_END = 2

/** Completes items and days from the player's events, which also arrive in the background. */
export function watchPlanAudio(store: AppStore, onDayCompleted: (day: CompletedDay) => void) {
  function onTrackLeft({ id, plan, planPlaylistId }: PlayerTrack, progress: Progress) {
    if (!plan || !planPlaylistId) return
    // The real duration: the one in the item's record can be far off.
    const { position, duration } = progress
    const isHeard = duration > 0 && position > 0 && duration - position <= NEAR_END
    const isStarted = plan.startDate || getUserPlan(store.getState(), plan.id)?.startDate
    if (!isHeard || !isStarted) return
    const day = store.dispatch(finishItem({ planId: plan.id, planPlaylistId, playlistItemId: id }))
    if (day) onDayCompleted(day)
  }

  return audioPlayer.subscribe((event) => {
    if (event.type === 'queueEnded') onTrackLeft(event.track, event.progress)
    // Without a next track the player was switched off.
    if (event.type === 'trackChanged' && event.lastTrack && audioPlayer.getTrack()) {
      onTrackLeft(event.lastTrack, event.lastProgress)
    }
  })
}
