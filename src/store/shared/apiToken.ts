import { secrets } from '@/platform/secrets/secrets'

// The only place where the user's token is persisted. At launch it is put back into
// `session.user.apiToken`, where requests find it.
const KEY = 'apiToken'

/** Empty when nobody is signed in. */
export const readApiToken = async () => (await secrets.getItem(KEY)) ?? ''

export const saveApiToken = (token: string) => secrets.setItem(KEY, token)

export const clearApiToken = () => secrets.removeItem(KEY)

/** Serialises a value to JSON without the token, at any depth. */
export function stringifyWithoutToken(value: unknown) {
  const text = JSON.stringify(value)
  // A replacer makes the work several times slower, and few values hold a token.
  if (!text.includes(`"${KEY}"`)) return text
  return JSON.stringify(value, (key, field: unknown) => (key === KEY ? undefined : field))
}
