const OPENING_QUOTE = /^[‘“]/
/** A closing quotation mark, or the full stop of any script and any quotation marks after it. */
const FINISHED = /(”|[.।॥。．｡۔։።။។៕][\s'"‘’“«»›>」』]*)$/
/** Vowel signs and joiners belong to the letter before them. */
const FINAL_SIGN = /\s*[^\p{L}\p{M}\p{Cf}]$/u
const FINAL_KANA_OR_HAN = /[\u3040-\u30ff\u4e00-\u9fff]$/

/** Gives a verse that is quoted alone a capital letter and a full stop. */
export function sanitizeVerse(verse: string) {
  const text = verse.trim().replace(OPENING_QUOTE, '')
  if (!text) return text
  const sentence = text.charAt(0).toUpperCase() + text.slice(1)
  if (FINISHED.test(sentence)) return sentence
  const words = sentence.replace(FINAL_SIGN, '')
  return words + (FINAL_KANA_OR_HAN.test(words) ? '。' : '.')
}
