import type { Plan, PlanDay } from '@/core/records/plan'
import type { PlaylistItem } from '@/core/records/playlist'

import type { PlansState } from './plansSlice'

/** This many of the last completed days keep their texts, to be read again without a connection. */
const KEPT_DAYS = 2

/** Returns the list itself if nothing changes, so that it is not saved again. */
function mapChanged<Item>(list: Item[], change: (item: Item) => Item) {
  const changed = list.map(change)
  return changed.some((item, n) => item !== list[n]) ? changed : list
}

/** A text of `null` stays: it means that the passage can only be heard. */
function withoutText(item: PlaylistItem) {
  const { verseText, itemTimestamps, ...others } = item
  return verseText ? others : item
}

const shortened = new WeakMap<PlanDay, PlanDay>()

function withoutTexts(day: PlanDay) {
  const known = shortened.get(day)
  if (known) return known
  const items = mapChanged(day.playlist.items, withoutText)
  const result =
    items === day.playlist.items ? day : { ...day, playlist: { ...day.playlist, items } }
  shortened.set(day, result)
  return result
}

/**
 * The plans as they are saved: without the texts of days that were completed a while ago. Otherwise every
 * start would have to read them. They are loaded again when such a day is opened.
 */
export function withoutOldTexts(plans: PlansState): PlansState {
  const { USER, currentPlanPlaylistId } = plans

  function shorten(plan: Plan) {
    const kept = plan.days.filter(({ completed }) => completed).slice(-KEPT_DAYS)
    const days = mapChanged(plan.days, (day) => {
      const isOld = day.completed && !kept.includes(day)
      return isOld && day.playlistId !== currentPlanPlaylistId ? withoutTexts(day) : day
    })
    return days === plan.days ? plan : { ...plan, days }
  }

  const saved = mapChanged(USER.plans, shorten)
  return saved === USER.plans ? plans : { ...plans, USER: { ...USER, plans: saved } }
}
