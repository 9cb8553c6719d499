import { TestamentTypes } from '@/core/appTypes'
import { initialLoadState } from '@/core/loadState'
import type { BibleBooks, Book, BookChapter, WireBook } from '@/core/records/bible'

export const getBookId = (book: { id?: string; bookId: string }) => book.id || book.bookId

/** A chapter keeps the annotations that are stored under its number. */
function initialChaptersState(numbers: number[], stored: BookChapter[] = []): BookChapter[] {
  const annotationsById = new Map(stored.map(({ id, annotations }) => [id, annotations]))
  return [...numbers]
    .sort((a, b) => a - b)
    .map((id) => ({ id, annotations: annotationsById.get(id) }))
}

export function initialBookState({ book, oldBook }: { book: WireBook; oldBook?: Book }): Book {
  const { contentTypes, chapters, ...fields } = book
  const has = (content: string) => contentTypes?.some((type) => type.includes(content)) ?? false

  return {
    ...fields,
    id: getBookId(book),
    chapters: initialChaptersState(chapters, oldBook?.chapters),
    hasAudio: has('audio'),
    hasText: has('text'),
    hasVideo: has('video'),
    state: { ...initialLoadState },
  }
}

export function initialBooksState(books: WireBook[] = [], stored?: BibleBooks): BibleBooks {
  const byId: BibleBooks['byId'] = {}
  for (const book of books) {
    const id = getBookId(book)
    byId[id] = initialBookState({ book, oldBook: stored?.byId[id] })
  }

  const ids = [...new Set(books.map(getBookId))]
  const idsOf = (testament: TestamentTypes) => ids.filter((id) => byId[id]?.testament === testament)

  return {
    byId,
    oldTestamentOrder: idsOf(TestamentTypes.OLD),
    newTestamentOrder: idsOf(TestamentTypes.NEW),
    apOrder: idsOf(TestamentTypes.AP),
  }
}

export const hasChapter = (book: Book | undefined, chapter: number) =>
  book?.chapters.some(({ id }) => id === chapter) ?? false

/** 0 where the book has no text, or the platform has not counted the chapter's verses. */
export const getVerseCount = (book: Book | undefined, chapter: number) =>
  (book?.hasText && book.versesCount?.find((entry) => entry.chapter === chapter)?.verses) || 0
