import { findBook, getBible } from '../catalogue/bibles'
import { audioFilesetsOf } from '../society/annotationRecords'
import type { Annotation, Annotations } from '../society/records'
import { createdAt, range } from '../values'
import { ANN } from './users'

export const highlightColors = [
  ['yellow', 'FFC445'],
  ['green', '7FD713'],
  ['blue', '04D2E7'],
  ['purple', 'DD46E0'],
  ['red', 'D6000D'],
  ['old blue', '87adcc'],
  ['cyan', '1AC8E0'],
].map(([color, hex], n) => ({ id: n + 1, color, hex, opacity: 1 }))

/** Colours as several versions of the app have spelled them. */
const STORED_COLORS = '#FFC445 rgba(4,210,231,1) #7FD713 #ffc445 #87adcc #1AC8E0 #DD46E0 #D6000D'

type Place = [book: string, chapter: number, first: number, last?: number]

const highlighted: Place[] = [
  ['JHN', 3, 16, 18],
  ['JHN', 3, 3],
  ['JHN', 3, 30],
  ['PSA', 23, 1],
  ...range(3, 14).map((verse): Place => ['MAT', 5, verse]),
]
const bookmarked: Place[] = [
  ['JHN', 3, 16],
  ['JHN', 3, 5, 6],
  ...range(1, 29).map((chapter): Place => ['PRO', chapter, 1]),
]
const noted: [Place, string][] = [
  [['JHN', 3, 16], 'Read again at Easter'],
  [['JHN', 3, 8], 'Heard, never seen'],
  [['GEN', 2, 8], 'El jardín del Edén'],
  ...range(4, 40).map((n): [Place, string] => [['PSA', 100 + n, 1], `Sample note ${n}`]),
]

function annotation(id: number, [bookId, chapter, first, last = first]: Place) {
  const book = findBook(getBible('ENGJXR'), bookId)
  const dayOfYear = new Date(Date.UTC(2024, 0, id % 500))
  return {
    id,
    user_id: ANN,
    bible_id: 'ENGJXR',
    book_id: bookId,
    book_name: book?.name,
    chapter,
    verse_start: first,
    verse_end: last,
    verse_text: book?.chapters[chapter - 1]?.slice(first - 1, last).join(' '),
    ...createdAt(`${dayOfYear.toISOString().slice(0, 10)} 08:00:00`),
  }
}

export function sampleAnnotations(): Annotations {
  const colors = STORED_COLORS.split(' ')
  const highlights = highlighted.map((place, n): Annotation => {
    const record = annotation(501 + n, place)
    return {
      ...record,
      highlight_start: 1,
      highlighted_words: record.verse_text?.split(' ').length,
      highlighted_color: colors[n % colors.length],
      audio_filesets: n === 4 ? undefined : audioFilesetsOf(record),
    }
  })
  const notes = noted.map(([place, text], n): Annotation => {
    const record = annotation(77 + n, place)
    return {
      ...record,
      bible_name: 'English Sample Version',
      notes: text,
      title: `${record.book_name} ${record.chapter}:${record.verse_start} • ESV`,
      v2_id: null,
      bookmark: null,
      ...(n === 3 && { bible_id: undefined, bible_name: undefined }),
      ...(n === 4 && { updated_at: '' }),
    }
  })
  const bookmarks = bookmarked.map((place, n) => ({
    ...annotation(11 + n, place),
    verse: place[2],
  }))
  return { bookmarks, highlights, notes }
}
