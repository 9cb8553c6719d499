// Digits and the letters of the scripts that write a capital initial: Latin, Greek, Cyrillic, Armenian.
const WORD = /[\w\u00c0-\u0587\u1e00-\u1fff]+(?:['’]s\b)?/gi
/** A word with a digit, like "1ST" and "1SAMUEL", has no clear initial. */
const NUMERAL = /^(?:I+|IV|\d.*)$/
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

/** "II SAMUEL" → "II Samuel". Some Bibles have the names of their books in capitals. */
export const softenCapitals = (text: string) =>
  text === text.toUpperCase()
    ? text.replace(WORD, (word) =>
        NUMERAL.test(word) ? word : word.charAt(0) + word.slice(1).toLowerCase(),
      )
    : text

/** The digits of a verse number, raised; everything else is dropped. */
export const superScript = (text: string | number) =>
  String(text)
    .replace(/\D/g, '')
    .replace(/\d/g, (digit) => SUPERSCRIPT_DIGITS.charAt(Number(digit)))

const decomposeWithoutAccents = (text: string) => text.normalize('NFD').replace(ACCENTS, '')

/** Normalises user input before it is passed to `sanitizedMatch`. */
export const removeAccents = (text: string) => decomposeWithoutAccents(text).normalize('NFC')

let latestPattern = { query: '', pattern: /(?:)/giu }

function getPattern(query: string) {
  // Kept for the next text: a list matches thousands with one query, and this takes longer than the match.
  if (query !== latestPattern.query) {
    // Decomposing also splits Korean syllables and marked Japanese and Arabic letters, so the query
    // has to be split in the same way.
    const literal = query.normalize('NFD').replace(PATTERN_SYNTAX, '\\$&').replace(/['’]/g, "['’]")
    latestPattern = { query, pattern: new RegExp(literal, 'giu') }
  }
  return latestPattern.pattern
}

/** Every occurrence of `query` in `text`, ignoring case and the text's accents; null for none. */
export const sanitizedMatch = (text: string, query: string): string[] | null =>
  decomposeWithoutAccents(text).match(getPattern(query))
