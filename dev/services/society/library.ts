import type { Context } from 'hono'

import { createdAt, now } from '../values'
import type { World } from '../world'
import type { Owned, Playlist, User } from './records'
import { signedIn, signedInOrGuest } from './rights'

export const playlistsOf = (world: World, user: User) =>
  [...world.playlists.values()].filter(
    ({ id, ownerId, draft }) => !draft && (ownerId === user.id || user.followedPlaylists.has(id)),
  )

export const plansOf = (world: World, user: User) =>
  [...world.plans.values()].filter(
    ({ id, ownerId, draft }) => !draft && (ownerId === user.id || user.startDates.has(id)),
  )

/** The featured records of a language, which guests may see too, or else the user's own list. */
export async function featuredOrOwn<T extends Owned>(
  c: Context,
  world: World,
  all: Map<number, T>,
  ownList: (world: World, user: User) => T[],
) {
  const { featured, iso } = c.req.query()
  if (featured !== 'true') {
    const user = await signedIn(c, world)
    return { user, records: ownList(world, user) }
  }
  const records = [...all.values()].filter(({ featuredIn }) =>
    iso ? featuredIn === iso : featuredIn,
  )
  return { user: await signedInOrGuest(c, world), records }
}

export const newOwned = (world: World, owner: User, name: string, draft = false): Owned => ({
  id: world.nextId(),
  name,
  ownerId: owner.id,
  draft,
  ...createdAt(now()),
})

/** Every playlist with what decides the rights to it: itself, or the plan whose day it fills. */
export const allPlaylists = (world: World): { playlist: Playlist; holder: Owned }[] => [
  ...[...world.playlists.values()].map((playlist) => ({ playlist, holder: playlist })),
  ...[...world.plans.values()].flatMap((plan) =>
    plan.days.map(({ playlist }) => ({ playlist, holder: plan })),
  ),
]

/** The records that the ids name, in the order of the ids. */
export const inOrder = <T extends { id: number }>(records: T[], ids: number[]) =>
  ids.flatMap((id) => records.find((record) => record.id === id) ?? [])
