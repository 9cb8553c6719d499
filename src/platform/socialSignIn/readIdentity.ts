import type { Identity } from './types'

const text = (value: unknown) => (typeof value === 'string' ? value : '')

function readClaims(token: string): Record<string, unknown> {
  const base64 = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/')
  // `atob` gives bytes, and names are UTF-8.
  const escaped = Array.from(atob(base64), (byte) => {
    return `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`
  })
  const claims: unknown = JSON.parse(decodeURIComponent(escaped.join('')))
  return typeof claims === 'object' ? { ...claims } : {}
}

type Profile = Partial<Record<'email' | 'name' | 'firstName' | 'lastName', unknown>>

/**
 * Reads the person from an identity token; fields in the provider's `profile` take precedence. The
 * signature is not verified here: the app service does that when it receives the token.
 */
export function readIdentity(token: string, profile: Profile = {}): Identity {
  const claims = readClaims(token)
  const id = text(claims.sub)
  if (!id) throw new Error('The identity token names nobody')
  const firstName = text(profile.firstName) || text(claims.given_name)
  const lastName = text(profile.lastName) || text(claims.family_name)
  return {
    id,
    token,
    email: text(profile.email) || text(claims.email),
    name: text(profile.name) || text(claims.name) || `${firstName} ${lastName}`.trim(),
    firstName,
    lastName,
  }
}
