import type { Plan, PlanDay, WirePlan } from '@/core/records/plan'
import { isEqual } from '@/core/utils/isEqual'
import { getWrittenFields } from '@/features/playlists/playlistRecords'
import type { RootState } from '@/store/rootState'

import { getUserPlan, isPlanLoaded } from './planSelectors'

// The response to a load may lack what this device has edited. `before` and `after` are the states when the
// request started and ended.

const isQueued = ({ queue }: RootState, key: string) =>
  queue.actions.some(({ filterValue }) => filterValue === key)

/** The fields of a day's playlist that were edited, for `keepWrittenFields`. */
export const getDayEdits = (before: RootState, old?: PlanDay, now?: PlanDay) =>
  getWrittenFields(old?.playlist, now?.playlist, isQueued(before, `day-${old?.playlistId}`))

const getContent = ({ name, draft, suggestedStartDate, days }: Plan) => [
  name,
  draft,
  suggestedStartDate,
  ...days.map(({ id }) => id),
]

/** The received plan. If it was edited meanwhile, its name, dates and days stay as they are stored. */
export function keepLocalEdits(received: WirePlan, before: RootState, after: RootState): WirePlan {
  const id = String(received.id)
  const [old, now] = [getUserPlan(before, id), getUserPlan(after, id)]
  if (!old || !now || !isPlanLoaded(now)) return received
  const wasEdited =
    old.state.updating ||
    isQueued(before, `days-${id}`) ||
    !isEqual(getContent(old), getContent(now)) ||
    now.days.some((day, index) => !isEqual(getDayEdits(before, old.days[index], day), {}))
  if (!wasEdited) return received
  const { name, draft, suggestedStartDate } = now
  return { ...received, name, draft, suggestedStartDate, days: undefined }
}
