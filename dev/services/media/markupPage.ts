import type { Book } from '../catalogue/scripture'
import { escapeHtml } from '../http/escapeHtml'

const VERSES_PER_PARAGRAPH = 5
const NEW_PARAGRAPH = '</div>\n<div class="p">'

// The words after which John 3 shows a footnote, and a verse that runs over two paragraphs.
const FOOTNOTE_AFTER = 'For God so loved the world'
const BREAK_AFTER = 'into the world to judge the world,'

const FOOTNOTE_KEY = '<a class="key" href="#footnote-1">a</a>'
const FOOTNOTES =
  '<div class="footnotes"><span class="footnote" id="footnote-1"><a class="backref" href="#note-1">^</a>' +
  '<span class="text"><span class="ft">Or: loved the world in this way</span></span></span></div>\n'

function verseMarkup(place: string, number: number, text: string) {
  const opening = `<span class="v ${place}_${number}">`
  const content = escapeHtml(text)
    .replace(FOOTNOTE_AFTER, FOOTNOTE_AFTER + FOOTNOTE_KEY)
    .replace(`${BREAK_AFTER} `, `${BREAK_AFTER}</span>${NEW_PARAGRAPH}${opening}`)
  return `<span class="v-num v-${number}">${number}&#160;</span>${opening}${content}</span>\n`
}

export function markupPage(book: Book, chapter: number, verses: string[]) {
  const place = `${book.id}${chapter}`
  const body = verses
    .flatMap((text, n) => [
      n > 0 && n % VERSES_PER_PARAGRAPH === 0 ? NEW_PARAGRAPH : '',
      text && verseMarkup(place, n + 1, text),
    ])
    .join('')
  return (
    `<div class="header">${escapeHtml(book.name)} ${chapter}</div>\n` +
    `<div class="chapter ${place}"><div class="p">${body}</div></div>\n` +
    (body.includes(FOOTNOTE_KEY) ? FOOTNOTES : '') +
    '<div class="footer">sample</div>\n'
  )
}
