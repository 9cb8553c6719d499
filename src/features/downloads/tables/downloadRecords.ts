import type { Bible, BibleBooks, BookSummary } from '@/core/records/bible'
import type { BibleDownloadState, DownloadProgress } from '@/core/records/download'
import { getBibleId } from '@/features/bible/records/bibleRecords'

export const notDownloaded = (): DownloadProgress => ({
  downloaded: false,
  downloading: false,
  percentageDownloaded: 0,
})

export const fullyDownloaded = (): DownloadProgress => ({
  downloaded: true,
  downloading: false,
  percentageDownloaded: 1,
})

export const getInitialChapters = (numbers: (number | string)[]) =>
  Object.fromEntries(numbers.map((number) => [number, notDownloaded()]))

export function getInitialBooks(
  list: BookSummary[],
  books: BibleBooks,
): BibleDownloadState['books'] {
  const { oldTestamentOrder, newTestamentOrder, apOrder } = books
  const byId = Object.fromEntries(
    list.map(({ bookId, chapters }) => [
      bookId,
      { ...books.byId[bookId], ...notDownloaded(), chapters: getInitialChapters(chapters) },
    ]),
  )
  return { byId, oldTestamentOrder, newTestamentOrder, apOrder }
}

export function getInitialBible(bible: Bible, books: BibleBooks): BibleDownloadState {
  const { abbr, name, vname, language, iso, alphabet } = bible
  const { hasAudio, hasText, hasVideo, hasFilesets } = bible
  const content = { hasAudio, hasText, hasVideo, hasFilesets }
  return {
    ...notDownloaded(),
    meta: {
      id: getBibleId(bible),
      abbr,
      name,
      vname,
      language,
      iso,
      alphabet,
      books: bible.books,
      ...content,
    },
    books: getInitialBooks(bible.books, books),
    resumeDownload: false,
    copyrightsDownloaded: false,
    state: { downloadedAt: Date.now() },
  }
}
