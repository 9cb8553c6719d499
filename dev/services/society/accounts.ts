import { Hono } from 'hono'
import { z } from 'zod'

import { acknowledge } from '../http/acknowledge'
import { check, optional, readBody } from '../http/input'
import { fail } from '../http/httpError'
import { verifyIdentity } from '../outside/identity'
import { now, randomId } from '../values'
import type { World } from '../world'
import { isLinked, linkAccount, linkedUser } from './linkedAccounts'
import { hashPassword, passwordFits } from './passwords'
import { ANNOTATION_KINDS, newUser, type User } from './records'
import { findUserOfToken, signedIn } from './rights'

const WRONG_CREDENTIALS = 'These credentials do not match our records.'
const TOO_SHORT = 'The password must be at least 8 characters.'

const text = z.string().nullish()
const newPassword = z.string(TOO_SHORT).min(8, TOO_SHORT)
const names = z.object({ name: text, first_name: text, last_name: text })
const credentials = z.object({
  email: text,
  password: optional(z.string()),
  social_provider_id: text,
  social_provider_user_id: text,
  social_provider_token: text,
})
const profile = z.record(z.string(), z.union([z.string(), z.number()]).nullable())
const passwordChange = z
  .object({
    email: z.string(),
    old_password: z.string(),
    new_password: newPassword,
    new_password_confirmation: z.string(),
  })
  .refine((body) => body.new_password === body.new_password_confirmation, {
    path: ['new_password'],
    message: 'The new password confirmation does not match.',
  })

type Credentials = z.infer<typeof credentials>

/** Gives the user a new token if the last one has expired. */
function session(user: User) {
  user.token ??= randomId(24)
  return { id: user.id, ...user.details, api_token: user.token, accounts: user.accounts }
}

export function accountRoutes(world: World) {
  const userWith = (email: string | null | undefined) =>
    [...world.users.values()].find(
      ({ details }) => details.email.toLowerCase() === email?.toLowerCase(),
    )

  const freeEmail = (owner?: User) =>
    z
      .email('The email must be a valid email address.')
      .refine((email) => (userWith(email) ?? owner) === owner, 'The email has already been taken.')

  function userByPassword(email: Credentials['email'], password: string | undefined) {
    const user = userWith(email)
    return user && passwordFits(password, user.password) ? user : fail(401, WRONG_CREDENTIALS)
  }

  const provenIdentity = (body: Credentials) =>
    verifyIdentity(world, {
      token: body.social_provider_token,
      provider: body.social_provider_id,
      personId: body.social_provider_user_id,
    })

  /** An e-mail address verified by the provider matches a user who has not linked it yet. */
  function userByProvider(body: Credentials) {
    const identity = provenIdentity(body)
    const linked = linkedUser(world, identity)
    if (linked) return linked
    const user = userWith(identity.email) ?? fail(401, WRONG_CREDENTIALS)
    linkAccount(world, user, identity)
    return user
  }

  function registerByPassword(body: Credentials): User {
    const form = names.extend({ email: freeEmail(), password: newPassword })
    const { password, ...details } = check(form, body)
    return { ...newUser(world.nextId(), details), password: hashPassword(password) }
  }

  function registerByProvider(body: Credentials) {
    const identity = provenIdentity(body)
    const details = check(names.extend({ email: freeEmail() }), { ...body, email: identity.email })
    const user = newUser(world.nextId(), details)
    linkAccount(world, user, identity)
    return user
  }

  function removeUser({ id }: User) {
    world.users.delete(id)
    for (const records of [world.playlists, world.plans]) {
      for (const record of records.values()) if (record.ownerId === id) records.delete(record.id)
    }
    const annotations = world.annotations()
    for (const kind of ANNOTATION_KINDS) {
      annotations[kind] = annotations[kind].filter((record) => record.user_id !== id)
    }
  }

  return new Hono()
    .post('/login', async (c) => {
      const body = await readBody(c, credentials)
      const user = body.social_provider_id
        ? userByProvider(body)
        : userByPassword(body.email, body.password)
      return c.json(session(user))
    })
    .post('/users', async (c) => {
      const body = await readBody(c, credentials.extend(names.shape))
      const user = body.social_provider_id ? registerByProvider(body) : registerByPassword(body)
      world.users.set(user.id, user)
      return c.json({ data: session(user) })
    })
    .post('/token/validate', (c) => {
      const user = findUserOfToken(world, c.req.query('api_token'))
      return user ? c.json({ valid: true, user: session(user) }) : c.body(null, 401)
    })
    .put('/users/:userId{[0-9]+}', async (c) => {
      const user = await signedIn(c, world)
      user.details = await readBody(
        c,
        names.extend({
          email: freeEmail(user),
          freshchat_restore_id: text,
          profile: profile.nullish(),
        }),
      )
      return acknowledge(c)
    })
    .delete('/users', async (c) => {
      const user = await signedIn(c, world)
      const body = await readBody(c, credentials)
      const proven =
        passwordFits(body.password, user.password) ||
        isLinked(user, body.social_provider_id, body.social_provider_user_id)
      if (!proven) fail(401, WRONG_CREDENTIALS)
      removeUser(user)
      return acknowledge(c)
    })
    .post('/users/password/email', async (c) => {
      const { email } = await readBody(c, z.object({ email: z.string() }))
      const user = userWith(email) ?? fail(404, 'No user for the provided param could be found')
      world.outbox.password_emails.push({ email: user.details.email, sent_at: now() })
      return acknowledge(c)
    })
    .post('/users/password/reset', async (c) => {
      const body = await readBody(c, passwordChange)
      userByPassword(body.email, body.old_password).password = hashPassword(body.new_password)
      return acknowledge(c)
    })
    .post('/user_track/:userId{[0-9]+}', async (c) => {
      await signedIn(c, world)
      return acknowledge(c)
    })
}
