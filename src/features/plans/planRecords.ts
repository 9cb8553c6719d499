import { createItemState } from '@/core/loadState'
import type { Plan, PlanDay, WirePlan, WirePlanDay } from '@/core/records/plan'
import { givenFields } from '@/core/utils/givenFields'
import { indexById } from '@/core/utils/indexById'
import { mergePlaylist } from '@/features/playlists/playlistRecords'

import { countCompletedItems, withoutProgress } from './planProgress'

/** The service's days, in its order. Their content has to be loaded again. */
export function mergePlanDays(days: WirePlanDay[], stored?: PlanDay[]): PlanDay[] {
  const storedById = indexById(stored)
  return days.map((day) => {
    const id = String(day.id)
    const before = storedById.get(id)
    const playlist = day.playlist ?? { id: day.playlistId, name: '' }
    return createItemState({
      completed: false,
      percentageCompleted: 0,
      ...before,
      ...givenFields(day),
      id,
      playlistId: String(day.playlistId),
      playlist: mergePlaylist(playlist, before?.playlist),
    })
  })
}

/** A plan of which only the id is known. */
export const initialPlanState = (id: string): Plan =>
  createItemState(
    { id, name: '', totalDays: 0, percentageCompleted: 0, days: [], playedTracks: [] },
    { addingDay: false, resetting: false, stopping: false, starting: false, saving: false },
  )

/** If the response has no days, as in a list, the stored ones stay. */
export function mergePlan(
  { days, id, ...plan }: WirePlan,
  stored = initialPlanState(String(id)),
): Plan {
  const merged = {
    ...stored,
    ...givenFields(plan),
    ...(days && { days: mergePlanDays(days, stored.days), totalDays: days.length }),
  }
  // A plan without a start date was stopped, maybe on another device, so its progress is void. One
  // that was never started has none, but keeps the places at which its items were left.
  const isStopped = merged.startDate === null && !merged.draft
  const hasProgress = merged.percentageCompleted > 0 || countCompletedItems(merged.days) > 0
  return isStopped && (stored.startDate || hasProgress) ? withoutProgress(merged) : merged
}
