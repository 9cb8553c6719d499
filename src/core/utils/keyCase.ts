import { isRecord } from './isRecord'
import { isSafeKey } from './isSafeKey'

/** "total_pages" → "totalPages", "hlx-prod" → "hlxProd", "address_1" → "address1". */
export const camelCase = (key: string) =>
  key.replace(/[_-]+([^_-])/g, (match, next: string, offset: number) =>
    offset === 0 ? match : next.toUpperCase(),
  )

/** "bibleId" → "bible_id". A digit starts no word: "v2Id" → "v2_id". */
const snakeCase = (key: string) => key.replace(/([a-z\d])([A-Z])/g, '$1_$2').toLowerCase()

function convertKeys(whole: unknown, rename: (key: string) => string) {
  // A long list repeats the same few keys thousands of times.
  const names = new Map<string, string>()

  function nameOf(key: string) {
    const name = rename(key)
    if (!isSafeKey(name)) return undefined
    names.set(key, name)
    return name
  }

  function convert(value: unknown): unknown {
    if (Array.isArray(value)) return value.map(convert)
    if (!isRecord(value)) return value
    const converted: Record<string, unknown> = {}
    for (const key in value) {
      const name = names.get(key) ?? nameOf(key)
      if (name !== undefined) converted[name] = convert(value[key])
    }
    return converted
  }
  return convert(whole)
}

/** A copy with the keys in camel case at every depth. Values stay as they are. */
export const camelizeKeys = (value: unknown) => convertKeys(value, camelCase)

/** A copy with the keys in snake case at every depth. Values stay as they are. */
export function snakeKeys(value: readonly unknown[]): unknown[]
export function snakeKeys(value: object): Record<string, unknown>
export function snakeKeys(value: unknown): unknown
export function snakeKeys(value: unknown) {
  return convertKeys(value, snakeCase)
}
