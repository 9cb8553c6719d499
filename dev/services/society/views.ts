import type { Context } from 'hono'

import { pictureUrl } from '../http/urls'
import { sum } from '../values'
import type { World } from '../world'
import { itemRecord } from './items'
import type { Day, Item, Owned, Plan, Playlist, User } from './records'

/** Playlists and plans as one user, or a guest, gets to see them. */
export function viewsFor(c: Context, world: World, user: User | undefined) {
  const owned = ({ id, name, ownerId, featuredIn, draft, created_at, updated_at }: Owned) => ({
    id,
    name,
    user: { id: ownerId, name: world.users.get(ownerId)?.details.name },
    featured: featuredIn !== undefined,
    draft,
    created_at,
    updated_at,
  })

  const item = (record: Item, { withText = false } = {}) =>
    itemRecord(world, user, record, withText)

  function playlist(record: Playlist, { withText = false } = {}) {
    const items = record.items.map((one) => item(one, { withText }))
    return {
      ...owned(record),
      verses: sum(items.map(({ verses }) => verses)),
      total_duration: sum(items.map(({ duration }) => duration)),
      thumbnail: pictureUrl(c, 'art.png'),
      following: user?.followedPlaylists.has(record.id) ?? false,
      external_content: record.externalContent,
      items,
    }
  }

  const isDone = ({ id, playlist: { items } }: Day) =>
    user !== undefined &&
    (items.length > 0
      ? items.every((one) => user.completedItems.has(one.id))
      : user.completedDays.has(id))

  const day = (record: Day) => ({
    id: record.id,
    playlist_id: record.playlist.id,
    completed: isDone(record),
    percentage_completed: isDone(record) ? 100 : 0,
    playlist: playlist(record.playlist),
  })

  const planSummary = (record: Plan) => ({
    ...owned(record),
    thumbnail: record.picture ? pictureUrl(c, record.picture) : null,
    start_date: user?.startDates.get(record.id) ?? null,
    suggested_start_date: record.suggestedStartDate,
    total_days: record.days.length,
    percentage_completed: percentage(record.days.filter(isDone).length, record.days.length),
  })

  const plan = (record: Plan) => ({
    ...planSummary(record),
    days: record.days.map(day),
  })

  return { item, playlist, planSummary, plan }
}

export const percentage = (part: number, whole: number) =>
  whole > 0 ? Math.floor((100 * part) / whole) : 0
