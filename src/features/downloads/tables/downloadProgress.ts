import { DownloadStatus } from '@/core/appTypes'
import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type {
  BibleDownloadState,
  BookDownloadState,
  DownloadProgress,
} from '@/core/records/download'

import type { DownloadsState } from '../downloadsSlice'
import { isBookItem, ofBible, type ItemTest } from './downloadItems'

export const findBible = (downloads: DownloadsState, { bibleId }: { bibleId: string }) =>
  downloads.bibles[downloads.currentUserId]?.[bibleId]

export const findBook = (downloads: DownloadsState, place: BookPlace) =>
  findBible(downloads, place)?.books.byId[place.bookId]

export const findChapter = (downloads: DownloadsState, place: ChapterPlace) =>
  findBook(downloads, place)?.chapters[place.chapter]

export function replaceChapter(
  downloads: DownloadsState,
  place: ChapterPlace,
  progress: DownloadProgress,
) {
  const book = findBook(downloads, place)
  if (book) book.chapters[place.chapter] = progress
}

export function dropItems(downloads: DownloadsState, isDropped: ItemTest) {
  downloads.queue = downloads.queue.filter((item) => !isDropped(item))
  if (downloads.queue.length === 0) downloads.state.status = DownloadStatus.PAUSED
}

/**
 * Clears `isDownloadingAll` once no Bible is downloading. That can be after the text queue is
 * empty, since chapters without text still wait for their audio.
 */
export function endDownloadingAll(downloads: DownloadsState) {
  const bibles = Object.values(downloads.bibles[downloads.currentUserId] ?? {})
  downloads.isDownloadingAll &&= bibles.some(({ downloading }) => downloading)
}

function setShare(whole: DownloadProgress, downloaded: number, total: number) {
  whole.percentageDownloaded = total > 0 ? downloaded / total : 0
  whole.downloaded = whole.percentageDownloaded === 1
}

function countBook(book: BookDownloadState) {
  const chapters = Object.values(book.chapters)
  setShare(book, chapters.filter(({ downloaded }) => downloaded).length, chapters.length)
}

/** Adds up the books, because reading 1,189 chapters through an Immer draft takes a whole frame. */
function countBible(bible: BibleDownloadState) {
  const books = Object.values(bible.books.byId)
  let [downloaded, total] = [0, 0]
  for (const book of books) {
    const { length } = Object.keys(book.chapters)
    downloaded += Math.round(book.percentageDownloaded * length)
    total += length
  }
  bible.downloading = books.some((book) => book.downloading)
  setShare(bible, downloaded, total)
}

/** Recounts the chapters of a book and of its Bible. */
export function processDownloadState(downloads: DownloadsState, place: BookPlace) {
  const bible = findBible(downloads, place)
  const book = findBook(downloads, place)
  if (!bible || !book) return
  // A book without text has left the queue, but is downloading until its chapters' audio is there.
  book.downloading &&=
    downloads.queue.some(isBookItem(place)) ||
    Object.values(book.chapters).some(({ downloading }) => downloading)
  countBook(book)
  countBible(bible)
  endDownloadingAll(downloads)
}

/**
 * Deletes the record of a Bible of which nothing is downloaded or queued, as after a failed first
 * download. Otherwise the Bible would stay in the user's list, empty.
 */
export function forgetEmptyBible(downloads: DownloadsState, place: { bibleId: string }) {
  const bible = findBible(downloads, place)
  const isUsed =
    bible?.percentageDownloaded ||
    Object.keys(downloads.verses[place.bibleId] ?? {}).length > 0 ||
    downloads.queue.some((item) => item.type !== 'copyright' && ofBible(place)(item)) ||
    // Chapters without text have left the queue, and wait for their audio.
    Object.values(bible?.books.byId ?? {}).some((book) =>
      Object.values(book.chapters).some(({ downloading }) => downloading),
    )
  if (!isUsed) delete downloads.bibles[downloads.currentUserId]?.[place.bibleId]
}

/** Clears all `downloading` flags in the Bible's record, and recounts what is complete. */
export function pauseBibleDownloadingItems(bible: BibleDownloadState) {
  for (const book of Object.values(bible.books.byId)) {
    for (const chapter of Object.values(book.chapters)) chapter.downloading = false
    book.downloading = false
    countBook(book)
  }
  countBible(bible)
}
