import type { DirectionTypes } from '@/core/appTypes'
import type { BibleLocation, ChapterPlace } from '@/core/records/bible'
import { getOrderedBooks } from '@/features/bible/bibleSelectors'
import { getBooksFromDownload } from '@/features/bible/offlineBibleSelectors'
import { getIsChapterDownloaded } from '@/features/downloads/downloadSelectors'
import type { RootState } from '@/store/rootState'
import { getHasConnection } from '@/store/shared/selectors'

/** Whether the chapter can be opened now: offline it must be downloaded. */
export const getIsChapterInReach = (state: RootState, place: ChapterPlace) =>
  getHasConnection(state) || getIsChapterDownloaded(state, place)

/**
 * The chapter after or before `from`, which is the reader's chapter unless given. Beyond the book it is the
 * first chapter of the neighbouring book, in both directions; offline, the first one that is downloaded. The
 * last book is followed by the first.
 */
export function getUpcomingChapter(
  state: RootState,
  direction: DirectionTypes,
  from: BibleLocation = state.bibles.detail,
): ChapterPlace | undefined {
  const { bibleId, bookId, chapter } = from
  if (!bibleId) return undefined
  const loaded = getOrderedBooks(state, bibleId)
  const books = loaded.length > 0 ? loaded : (getBooksFromDownload(state, bibleId) ?? [])

  const bookIndex = books.findIndex(({ id }) => id === bookId)
  const chapters = books[bookIndex]?.chapters ?? []
  const beside = chapters[chapters.findIndex(({ id }) => id === chapter) + direction]
  if (beside) return { bibleId, bookId, chapter: beside.id }

  for (let step = 1; step <= books.length; step++) {
    const book = books.at((bookIndex + step * direction) % books.length)
    const first = book?.chapters
      .map(({ id }) => ({ bibleId, bookId: book.id, chapter: id }))
      .find((place) => getIsChapterInReach(state, place))
    if (first) return first.bookId === bookId && first.chapter === chapter ? undefined : first
  }
  return undefined
}
