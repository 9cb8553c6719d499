import { secrets } from '@/platform/secrets/secrets'

// The only place where the user's token is persisted. At launch it is put back into
// `session.user.apiToken`, where requests find it.
export const TOKEN_KEY = 'apiToken'

// The token is saved sooner than the state, so after a crash the two can be of different users.
const OWNED = /^user:([^:]*):(.*)$/

/** Empty when nobody is signed in, or when the token was saved for another user than this one. */
export async function readApiToken(userId: number) {
  const stored = (await secrets.getItem(TOKEN_KEY)) ?? ''
  const [, owner, token = stored] = OWNED.exec(stored) ?? []
  return owner === undefined || owner === String(userId) ? token : ''
}

export const saveApiToken = (token: string, userId: number) =>
  secrets.setItem(TOKEN_KEY, `user:${userId}:${token}`)

export const clearApiToken = () => secrets.removeItem(TOKEN_KEY)

/** Serialises a value to JSON without the token, at any depth. */
export function stringifyWithoutToken(value: unknown) {
  const text = JSON.stringify(value)
  // A replacer makes the work several times slower, and few values hold a token.
  if (!text.includes(`"${TOKEN_KEY}"`)) return text
  return JSON.stringify(value, (key, field: unknown) => (key === TOKEN_KEY ? undefined : field))
}
