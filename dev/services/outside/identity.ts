import { createHmac } from 'node:crypto'

import { z } from 'zod'

import { fail } from '../http/httpError'
import type { World } from '../world'

export const TOKEN_SECONDS = 300

export const providerSchema = z.enum(['google', 'facebook', 'apple'])
export type Provider = z.infer<typeof providerSchema>

export interface Person {
  number: number
  firstName: string
  lastName: string
  email: string
}

/** The data behind an authorisation code, until it is used. */
export interface Grant {
  provider: Provider
  person: Person
  clientId: string
  redirectUri: string
  challenge: string
}

const identitySchema = z.object({
  iss: providerSchema,
  sub: z.string(),
  email: z.string(),
  exp: z.number(),
})
export type Identity = z.infer<typeof identitySchema>

/** `g-555` with Google, `f-555` with Facebook. */
export const personId = (provider: Provider, person: Person) => `${provider[0]}-${person.number}`

const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url')

const signatureOf = (world: World, content: string) =>
  createHmac('sha256', world.signIn.signingKey).update(content).digest('base64url')

export function signIdentity(world: World, claims: object) {
  const exp = Math.floor(Date.now() / 1000) + TOKEN_SECONDS
  const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode({ ...claims, exp })}`
  return `${content}.${signatureOf(world, content)}`
}

type Claim = Partial<Record<'token' | 'provider' | 'personId', string | null>>

/** Throws unless the token is ours, still valid, and about that person at that provider. */
export function verifyIdentity(world: World, claim: Claim): Identity {
  const [header, payload = '', signature] = (claim.token ?? '').split('.')
  if (signature === signatureOf(world, `${header}.${payload}`)) {
    const identity = identitySchema.parse(JSON.parse(Buffer.from(payload, 'base64url').toString()))
    const { iss, sub, exp } = identity
    if (iss === claim.provider && sub === claim.personId && exp * 1000 > Date.now()) return identity
  }
  return fail(401, 'The sign-in could not be verified.')
}
