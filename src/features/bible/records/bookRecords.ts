/*
 * Builds the stored records of a Bible's books from the platform's entries and looks up their
 * chapters. Map keys, record ids and testament lists use the same id rule, so an id from a list
 * finds its record.
 */
import { TestamentTypes } from '@/core/appTypes'
import { initialLoadState } from '@/core/loadState'
import type { BibleBooks, Book, WireBook } from '@/core/records/bible'

export const getBookId = (book: { id?: string; bookId: string }) => book.id || book.bookId

/**
 * Content types match by substring, so 'audio_drama' sets hasAudio; without content types all
 * three flags are false. The chapters are copied before sorting, because sort works in place and
 * would reorder the caller's array.
 */
export function initialBookState(book: WireBook): Book {
  const { contentTypes, chapters, ...fields } = book
  const has = (content: string) => contentTypes?.some((type) => type.includes(content)) ?? false

  return {
    ...fields,
    id: getBookId(book),
    chapters: [...chapters].sort((a, b) => a - b).map((id) => ({ id })),
    hasAudio: has('audio'),
    hasText: has('text'),
    hasVideo: has('video'),
    state: { ...initialLoadState },
  }
}

export function initialBooksState(books: WireBook[] = []): BibleBooks {
  const byId: BibleBooks['byId'] = {}
  for (const book of books) {
    const id = getBookId(book)
    byId[id] = initialBookState(book)
  }

  // Of two entries with the same id, the later one's record stands, while the id keeps its first
  // position.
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
