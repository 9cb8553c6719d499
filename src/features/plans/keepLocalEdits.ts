import type { Plan, PlanDay, WirePlan, WirePlanDay } from '@/core/records/plan'
import { indexById } from '@/core/utils/indexById'
import { getWrittenFields, keepWrittenFields } from '@/features/playlists/playlistRecords'
import type { RootState } from '@/store/rootState'

import { getUserPlan } from './planSelectors'

// A response may lack what this device has edited. `before` and `after` are the states when the request
// started and ended.

const isQueued = ({ queue }: RootState, key: string) =>
  queue.actions.some(({ filterValue }) => filterValue === key)

/** The fields of a day's playlist that were edited, for `keepWrittenFields`. */
export const getDayEdits = (
  before: RootState,
  old: PlanDay | undefined,
  now: PlanDay | undefined,
) => getWrittenFields(old?.playlist, now?.playlist, isQueued(before, `day-${old?.playlistId}`))

function getPlanEdits(old: Plan, now: Plan): Partial<WirePlan> {
  const { name, draft, suggestedStartDate } = now
  return {
    ...(old.name !== name && { name }),
    ...(old.draft !== draft && { draft }),
    ...(old.suggestedStartDate !== suggestedStartDate && { suggestedStartDate }),
  }
}

/** Without its passages, so that the stored ones stay. */
const toWireDay = ({ id, planId, playlistId, playlist }: PlanDay): WirePlanDay => ({
  ...{ id: Number(id), planId, playlistId: Number(playlistId) },
  playlist: { id: Number(playlistId), name: playlist.name },
})

const getDayIds = ({ days }: Plan) => days.map(({ id }) => id).join()

/** The received plan with the edits of this device. An update receives the order that it has sent itself. */
export function keepLocalEdits(
  received: WirePlan,
  before: RootState,
  after: RootState,
  { isUpdate = false } = {},
): WirePlan {
  const id = String(received.id)
  const [old, now] = [getUserPlan(before, id), getUserPlan(after, id)]
  if (!old || !now) return received
  const plan = { ...received, ...getPlanEdits(old, now) }
  if (!plan.days) return plan

  const [oldDays, nowDays] = [indexById(old.days), indexById(now.days)]
  const days = plan.days.map((day) => {
    const edits = getDayEdits(before, oldDays.get(String(day.id)), nowDays.get(String(day.id)))
    return { ...day, playlist: keepWrittenFields(day.playlist, edits) }
  })
  const isOrdering = !isUpdate && old.state.updating && old.oldDays !== undefined
  const wasOrdered =
    isOrdering || isQueued(before, `days-${id}`) || getDayIds(old) !== getDayIds(now)
  if (!wasOrdered) return { ...plan, days }
  const daysById = new Map(days.map((day) => [String(day.id), day]))
  return { ...plan, days: now.days.map((day) => daysById.get(day.id) ?? toWireDay(day)) }
}
