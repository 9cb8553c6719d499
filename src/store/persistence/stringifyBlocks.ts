import { stringifyWithoutToken, TOKEN_KEY } from '@/store/shared/apiToken'

/** A block ends with the part that makes it longer than this. */
const BLOCK_LENGTH = 100_000

/** The text of a part as it was last serialised. State is never mutated, so it stays true. */
const texts = new WeakMap<object, string>()

function stringifyPart(part: object) {
  const text = texts.get(part) ?? stringifyWithoutToken(part)
  texts.set(part, text)
  return text
}

function eachPiece(value: unknown, depth: number, add: (text: string) => void) {
  if (typeof value !== 'object' || value === null) {
    add(JSON.stringify(value ?? null))
  } else if (depth === 0) {
    add(stringifyPart(value))
  } else if (Array.isArray(value)) {
    value.forEach((item: unknown, n) => {
      add(n ? ',' : '[')
      eachPiece(item, depth - 1, add)
    })
    add(value.length ? ']' : '[]')
  } else {
    const fields = Object.entries(value).filter(
      ([key, field]) => field !== undefined && key !== TOKEN_KEY,
    )
    fields.forEach(([key, field], n) => {
      add(`${n ? ',' : '{'}${JSON.stringify(key)}:`)
      eachPiece(field, depth - 1, add)
    })
    add(fields.length ? '}' : '{}')
  }
}

/**
 * Serialises like `stringifyWithoutToken`, but keeps the text of each part that lies `depth` levels
 * down, and divides the whole between parts. A change to a large value then costs little more than
 * the part that it touches, and leaves the other blocks as they were.
 */
export function stringifyBlocks(value: unknown, depth = 0) {
  const blocks: string[] = []
  let block = ''
  eachPiece(value, depth, (text) => {
    block += text
    if (block.length <= BLOCK_LENGTH) return
    blocks.push(block)
    block = ''
  })
  return block ? [...blocks, block] : blocks
}
