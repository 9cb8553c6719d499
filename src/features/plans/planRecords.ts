import { createItemState } from '@/core/loadState'
import type { Plan, PlanDay, WirePlan, WirePlanDay } from '@/core/records/plan'
import type {
  Playlist,
  PlaylistItem,
  WirePlaylist,
  WirePlaylistItem,
} from '@/core/records/playlist'

export const indexById = <Item extends { id: string }>(items: readonly Item[] = []) =>
  new Map(items.map((item) => [item.id, item]))

/** The fields that a response has. One that it leaves out must not erase the stored value. */
const givenFields = <Fields extends object>(fields: Fields) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Fields

/** Only a day's own request returns the texts, so stored items keep theirs. */
export function mergeItems(items: WirePlaylistItem[], stored?: PlaylistItem[]): PlaylistItem[] {
  const storedById = indexById(stored)
  return items.map((item) => {
    const id = String(item.id)
    const defaults = { verses: 0, completed: false, state: {} }
    return { ...defaults, ...storedById.get(id), ...givenFields(item), id }
  })
}

export function mergePlaylist({ items, ...playlist }: WirePlaylist, stored?: Playlist): Playlist {
  return {
    ...createItemState({ verses: 0 }, { following: false, saving: false }),
    ...stored,
    ...givenFields(playlist),
    id: String(playlist.id),
    items: items ? mergeItems(items, stored?.items) : (stored?.items ?? []),
  }
}

/** The service's days in its order. Each is due to be loaded again. */
export function mergePlanDays(days: WirePlanDay[], stored?: PlanDay[]): PlanDay[] {
  const storedById = indexById(stored)
  return days.map((day) => {
    const id = String(day.id)
    const before = storedById.get(id)
    return createItemState({
      ...day,
      id,
      playlistId: String(day.playlistId),
      playlist: mergePlaylist(day.playlist, before?.playlist),
    })
  })
}

/** A plan of which only the id is known. */
export const initialPlanState = (id: string): Plan =>
  createItemState(
    { id, name: '', totalDays: 0, percentageCompleted: 0, days: [], playedTracks: [] },
    { addingDay: false, resetting: false, stopping: false, starting: false, saving: false },
  )

/** Without days in the response, as in a list, the stored days stay. */
export function mergePlan(
  { days, id, ...plan }: WirePlan,
  stored = initialPlanState(String(id)),
): Plan {
  return {
    ...stored,
    ...givenFields(plan),
    ...(days && { days: mergePlanDays(days, stored.days), totalDays: days.length }),
  }
}
