import { isRecord } from './isRecord'
import { isSafeKey } from './isSafeKey'

/** "total_pages" → "totalPages", "hlx-prod" → "hlxProd", "address_1" → "address1". */
export const camelCase = (key: string) =>
  key.replace(/[_-]+([^_-])/g, (match, next: string, offset: number) =>
    offset === 0 ? match : next.toUpperCase(),
  )

/** "bibleId" → "bible_id". A digit starts no word: "v2Id" → "v2_id". */
export const snakeCase = (key: string) => key.replace(/([a-z\d])([A-Z])/g, '$1_$2').toLowerCase()

function convertKeys(value: unknown, convert: (key: string) => string): unknown {
  if (Array.isArray(value)) return value.map((item) => convertKeys(item, convert))
  if (!isRecord(value)) return value

  const converted: Record<string, unknown> = {}
  for (const [key, field] of Object.entries(value)) {
    const newKey = convert(key)
    if (isSafeKey(newKey)) converted[newKey] = convertKeys(field, convert)
  }
  return converted
}

/** A copy with the keys in camel case at every depth. Values stay as they are. */
export function camelizeKeys(value: unknown) {
  // A long list repeats the same few keys thousands of times.
  const known = new Map<string, string>()
  return convertKeys(value, (key) => {
    if (!known.has(key)) known.set(key, camelCase(key))
    return known.get(key) ?? key
  })
}

/** A copy with the keys in snake case at every depth. Values stay as they are. */
export function snakeKeys(value: readonly unknown[]): unknown[]
export function snakeKeys(value: object): Record<string, unknown>
export function snakeKeys(value: unknown): unknown
export function snakeKeys(value: unknown) {
  return convertKeys(value, snakeCase)
}
