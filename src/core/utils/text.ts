// Digits and the letters of the scripts that write a capital initial: Latin, Greek, Cyrillic.
const WORD = /[\w\u00c0-\u052f\u1e00-\u1fff]+(?:['’]s\b)?/g
const ACCENTS = /[\u0300-\u036f]/g
const PATTERN_SYNTAX = /[\\^$.*+?()[\]{}|]/g
const SUPERSCRIPT_DIGITS = '⁰¹²³⁴⁵⁶⁷⁸⁹'

/**
 * Placed at the start of a text, this invisible mark makes the whole text right to left. Otherwise
 * a text that begins with digits, icons or a Latin name would run left to right.
 */
export const RIGHT_TO_LEFT_MARK = '\u200f'

/** "NEW LIFE" → "New Life". */
export const capitalize = (text: string) =>
  text.toLowerCase().replace(WORD, (word) => word.charAt(0).toUpperCase() + word.slice(1))

/** The digits of a verse number, raised; everything else is dropped. */
export const superScript = (text: string | number) =>
  String(text)
    .replace(/\D/g, '')
    .replace(/\d/g, (digit) => SUPERSCRIPT_DIGITS.charAt(Number(digit)))

const decomposeWithoutAccents = (text: string) => text.normalize('NFD').replace(ACCENTS, '')

/** Normalises user input before it is passed to `sanitizedMatch`. */
export const removeAccents = (text: string) => decomposeWithoutAccents(text).normalize('NFC')

/** Every occurrence of `query` in `text`, ignoring case and the text's accents; null for none. */
export function sanitizedMatch(text: string, query: string): string[] | null {
  // Decomposing also splits Korean syllables and marked Japanese and Arabic letters, so the query
  // has to be split in the same way.
  const literal = query.normalize('NFD').replace(PATTERN_SYNTAX, '\\$&').replace(/['’]/g, "['’]")
  return decomposeWithoutAccents(text).match(new RegExp(literal, 'giu'))
}
