/** Accents, and the points of Hebrew and Arabic, which verses have and searches mostly lack. */
const MARK = '[\\u0300-\\u036f\\u0591-\\u05c7\\u0610-\\u061a\\u064b-\\u065f\\u0670\\u06d6-\\u06ed]'
const MARKS = new RegExp(MARK, 'gu')
/** Apostrophes, and two forms of the Arabic alef. */
const ALIKE = ["'’", '\u0627\u0671']
/** Chinese, Japanese and Korean characters are twice as wide as others. */
const WIDE = /[\u2e80-\ud7ff\uff00-\uff60]/g
/** Belongs to the character before it: a vowel sign, or the rest of a Korean syllable. */
const CONTINUATION = /[\p{M}\u1160-\u11ff]/u

/** The lines of a result show this many letters even on a narrow phone. */
const SHOWN_LETTERS = 75
/** How many letters may precede the match in an excerpt: about one line. */
const LEAD = 40

function getWidth(text: string) {
  const letters = text.normalize().replace(MARKS, '')
  return letters.length + (letters.match(WIDE)?.length ?? 0)
}

function find(words: string, text: string) {
  const letters = [...words.normalize('NFD').replace(MARKS, '')].map((letter) => {
    const group = ALIKE.find((forms) => forms.includes(letter))
    return group ? `[${group}]` : `\\u{${letter.codePointAt(0)?.toString(16)}}`
  })
  return new RegExp(letters.join(`${MARK}*`), 'iu').exec(text)
}

/** The query, then its words. The longest tells most where they do not stand together. */
const getCandidates = (query: string) => [
  query,
  ...query.split(/\s+/).sort((one, other) => other.length - one.length),
]

/** The verse, from a few words before the query if that would stand too far back to show. */
export function getExcerpt(verseText: string, query: string) {
  const text = verseText.normalize('NFD')
  for (const words of getCandidates(query)) {
    const match = find(words, text)
    if (!match) continue

    let start = match.index - LEAD / getWidth(text.charAt(match.index))
    if (start <= 0 || getWidth(text.slice(0, match.index + match[0].length)) <= SHOWN_LETTERS) break
    const space = text.indexOf(' ', start)
    if (space >= 0 && space < match.index) start = space + 1
    while (CONTINUATION.test(text.charAt(start))) start--
    return `…${text.slice(start).normalize()}`
  }
  return verseText
}
