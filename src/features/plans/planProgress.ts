import type { Plan, PlanDay, WirePlanDay } from '@/core/records/plan'
import type { WirePlaylistItem } from '@/core/records/playlist'
import { indexById } from '@/core/utils/indexById'

export const hasItems = (day: PlanDay) => day.playlist.items.length > 0

export const isOpenDay = (day: PlanDay) => hasItems(day) && !day.completed

/** Also true without any such day, as for a plan that is known only from a list. */
export const daysWithContentAreCompleted = (days: PlanDay[]) => !days.some(isOpenDay)

/** If a list says less than the stored days, another device has reset the plan since. */
export const isPlanCompleted = ({ percentageCompleted, days }: Plan) =>
  percentageCompleted > 0 &&
  days.length > 0 &&
  daysWithContentAreCompleted(days) &&
  percentageCompleted >= getPlanPercentage(days)

/** A start date alone is not enough: something must have been played. */
export const isPlanStarted = ({ startDate, playedTracks, days }: Plan) =>
  Boolean(startDate) &&
  (playedTracks.length > 0 ||
    days.some(({ playlist }) => playlist.items.some(({ completed }) => completed)))

export function getDayStatus(day: PlanDay, { playedTracks }: Plan) {
  const { items } = day.playlist
  const done = items.filter(({ completed }) => completed).length
  if (done > 0 && (day.completed || done === items.length)) return 'completed'
  const isBegun = done > 0 || items.some(({ id }) => playedTracks.includes(id))
  return isBegun ? 'inProgress' : 'notStarted'
}

/** There are no partial days: one counts 100 when all its items are completed, otherwise 0. */
export const getPercentageCompleted = (day: PlanDay) =>
  hasItems(day) && day.playlist.items.every(({ completed }) => completed) ? 100 : 0

export const getPlanPercentage = (days: PlanDay[]) =>
  Math.floor(days.reduce((sum, day) => sum + getPercentageCompleted(day), 0) / (days.length || 1))

export const countCompletedItems = (days: PlanDay[] = []) =>
  days.flatMap(({ playlist }) => playlist.items).filter(({ completed }) => completed).length

/**
 * Whether another device has reset the plan: the service has forgotten an item that it had accepted.
 * What a response leaves out, like a day that was deleted, is no such sign.
 */
export function wasReset(received: WirePlanDay[] = [], stored: PlanDay[]) {
  const storedItems = indexById(stored.flatMap(({ playlist }) => playlist.items))
  const isForgotten = ({ id, completed }: WirePlaylistItem) =>
    completed === false && storedItems.get(String(id))?.completed
  return received.some((day) => !day.completed && day.playlist?.items?.some(isForgotten))
}

/** The plan as if it had never been started, but with its start date. */
export const withoutProgress = (plan: Plan): Plan => ({
  ...plan,
  percentageCompleted: 0,
  playedTracks: [],
  days: plan.days.map((day) => ({
    ...day,
    completed: false,
    percentageCompleted: 0,
    playlist: {
      ...day.playlist,
      items: day.playlist.items.map(({ elapsedTime, ...item }) => ({ ...item, completed: false })),
    },
  })),
})
