import type { Context } from 'hono'
import { z } from 'zod'

import { parseBody } from '../http/input'
import { fail } from '../http/httpError'
import type { World } from '../world'
import type { Owned, User } from './records'

const namesUser = z.object({ user_id: z.union([z.string(), z.number()]) })

export const findUserOfToken = (world: World, token: string | undefined) =>
  token ? [...world.users.values()].find((other) => other.token === token) : undefined

export const userOfToken = (world: World, token: string | undefined): User =>
  findUserOfToken(world, token) ?? fail(401, 'Your session has ended. Please sign in again.')

/** The requesting user. A user id in the path, the query or the body must match. */
export async function signedIn(c: Context, world: World): Promise<User> {
  const user = userOfToken(world, c.req.query('api_token'))
  const inBody = namesUser.safeParse(parseBody(c, await c.req.text())).data?.user_id
  const named = [c.req.param('userId'), c.req.query('user_id'), inBody]
  return named.some((id) => id && Number(id) !== user.id)
    ? fail(403, 'This belongs to another user.')
    : user
}

export const signedInOrGuest = async (c: Context, world: World) =>
  c.req.query('api_token') ? signedIn(c, world) : undefined

export const requireOwner = (record: Owned, user: User | undefined) => {
  if (record.ownerId !== user?.id) fail(403, 'Only its owner may do this.')
}

/** Whoever knows the id may read what is saved: shared links depend on that. */
export const requireReader = (record: Owned, user: User | undefined) => {
  if (record.draft) requireOwner(record, user)
}
