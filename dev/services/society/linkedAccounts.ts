import { Hono } from 'hono'
import { z } from 'zod'

import { acknowledge } from '../http/acknowledge'
import { readBody } from '../http/input'
import { fail } from '../http/httpError'
import { providerSchema, verifyIdentity, type Identity } from '../outside/identity'
import { createdAt, now } from '../values'
import type { World } from '../world'
import type { LinkedAccount, User } from './records'
import { signedIn } from './rights'

const unlinking = z.object({ provider_id: providerSchema })
const linking = unlinking.extend({
  provider_user_id: z.string(),
  social_provider_token: z.string().nullish(),
})

export const isLinked = (user: User, provider: unknown, personId: unknown) =>
  user.accounts.some(
    (account) => account.provider_id === provider && account.provider_user_id === personId,
  )

export const linkedUser = (world: World, { iss, sub }: Identity) =>
  [...world.users.values()].find((user) => isLinked(user, iss, sub))

export function linkAccount(world: World, user: User, identity: Identity) {
  if ((linkedUser(world, identity) ?? user) !== user) {
    fail(422, 'This account is already linked to another user.')
  }
  const account: LinkedAccount = {
    project_id: 1,
    provider_id: identity.iss,
    provider_user_id: identity.sub,
    ...createdAt(now()),
  }
  user.accounts = [...user.accounts.filter((old) => old.provider_id !== identity.iss), account]
  return account
}

export const linkedAccountRoutes = (world: World) =>
  new Hono()
    .get('/accounts', async (c) => {
      const { accounts } = await signedIn(c, world)
      return accounts.length > 0 ? c.json(accounts) : fail(404, 'No linked accounts.')
    })
    .post('/accounts', async (c) => {
      const user = await signedIn(c, world)
      const body = await readBody(c, linking)
      const identity = verifyIdentity(world, {
        token: body.social_provider_token,
        provider: body.provider_id,
        personId: body.provider_user_id,
      })
      return c.json(linkAccount(world, user, identity))
    })
    .delete('/accounts', async (c) => {
      const user = await signedIn(c, world)
      const { provider_id } = await readBody(c, unlinking)
      user.accounts = user.accounts.filter((account) => account.provider_id !== provider_id)
      return acknowledge(c)
    })
