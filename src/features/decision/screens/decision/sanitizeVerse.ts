const OPENING_QUOTE = /^[‘“]/
/** A closing quotation mark, or the full stop of any script. */
const FINISHED = /[”.।॥。．｡۔։።။។៕]$/
/** Vowel signs and joiners belong to the letter before them. */
const FINAL_SIGN = /[^\p{L}\p{M}\p{Cf}]$/u

/** Makes a verse that is quoted out of its context read as a sentence. */
export function sanitizeVerse(verse: string) {
  const text = verse.trim().replace(OPENING_QUOTE, '')
  if (!text) return text
  const sentence = text.charAt(0).toUpperCase() + text.slice(1)
  return FINISHED.test(sentence) ? sentence : `${sentence.replace(FINAL_SIGN, '')}.`
}
