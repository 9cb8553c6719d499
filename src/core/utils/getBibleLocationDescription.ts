/** The services send chapters and verses sometimes as numbers, sometimes as strings. */
type Position = number | string | null

export interface PassageFields {
  bookName?: string | null
  bookId?: string
  chapter?: Position
  chapterStart?: Position
  chapterEnd?: Position
  verseStart?: Position
  verseEnd?: Position
}

const differs = (end?: Position, start?: Position) => !!end && String(end) !== String(start)

/** The reference of a verse range: "John 3", "John 3:16-18", "John 3:16-4:2". */
export function getBibleLocationDescription(range: PassageFields) {
  const { chapterEnd, verseStart, verseEnd } = range
  const book = range.bookName || range.bookId || ''
  const chapter = range.chapter || range.chapterStart || ''
  const start = `${book} ${chapter}${verseStart ? `:${verseStart}` : ''}`.trim()
  if (differs(chapterEnd, chapter)) return `${start}-${chapterEnd}${verseEnd ? `:${verseEnd}` : ''}`
  return differs(verseEnd, verseStart) ? `${start}-${verseEnd}` : start
}
