import { stringifyWithoutToken, TOKEN_KEY } from '@/store/shared/apiToken'

/** The text of a part as it was last serialised. State is never mutated, so it stays true. */
const texts = new WeakMap<object, string>()

function stringifyPart(part: object) {
  const text = texts.get(part) ?? stringifyWithoutToken(part)
  texts.set(part, text)
  return text
}

/**
 * Serialises like `stringifyWithoutToken`, but keeps the text of each part that lies `depth` levels
 * down: a change to a large value then costs little more than the part that it touches.
 */
export function stringifyParts(value: unknown, depth: number): string | undefined {
  if (typeof value !== 'object' || value === null) return JSON.stringify(value)
  if (depth === 0) return stringifyPart(value)

  // Adding to a string copies nothing, unlike `join`, which would copy all of it at every level.
  let list = ''
  if (Array.isArray(value)) {
    for (const item of value) list += `${list && ','}${stringifyParts(item, depth - 1) ?? 'null'}`
    return `[${list}]`
  }
  for (const [key, field] of Object.entries(value)) {
    const text = key === TOKEN_KEY ? undefined : stringifyParts(field, depth - 1)
    if (text !== undefined) list += `${list && ','}${JSON.stringify(key)}:${text}`
  }
  return `{${list}}`
}
