/** Accents, and the vowel points of Hebrew and Arabic. Verses have them, and queries mostly don't. */
const MARK = '[\\u0300-\\u036f\\u0591-\\u05c7\\u0610-\\u061a\\u064b-\\u065f\\u0670\\u06d6-\\u06ed]'
const MARKS = new RegExp(MARK, 'gu')
/** Letters that match each other: two apostrophes, and two forms of the Arabic alef. */
const ALIKE = ["'’", '\u0627\u0671']
/** Chinese, Japanese and Korean characters are twice as wide as others. */
const WIDE = /[\u2e80-\ud7ff\uff00-\uff60]/g
/** Must not be separated from the character before it: a vowel sign, or part of a Korean syllable. */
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

/** What to look for: the whole query, then its single words, the longest first. */
const getCandidates = (query: string) => [
  query,
  ...query.split(/\s+/).sort((one, other) => other.length - one.length),
]

/** The text of a search result. A long verse begins a few words before the match, so that this shows. */
export function getExcerpt(verseText: string, query: string) {
  const text = verseText.normalize('NFD')
  for (const words of getCandidates(query)) {
    const match = find(words, text)
    if (!match) continue

    const isShown = getWidth(text.slice(0, match.index + match[0].length)) <= SHOWN_LETTERS
    // Of wide characters, only half as many fit before the match.
    let start = match.index - LEAD / getWidth(text.charAt(match.index))
    if (start <= 0 || isShown) break
    // Begins with a whole word, where the script has spaces.
    const space = text.indexOf(' ', start)
    if (space >= 0 && space < match.index) start = space + 1
    while (CONTINUATION.test(text.charAt(start))) start--
    return `…${text.slice(start).normalize()}`
  }
  return verseText
}
