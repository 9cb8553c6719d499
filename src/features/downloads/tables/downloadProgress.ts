import { DownloadStatus } from '@/core/appTypes'
import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type {
  BibleDownloadState,
  DownloadItem,
  DownloadProgress,
  VerseRange,
} from '@/core/records/download'

import type { DownloadsState } from '../downloadsSlice'
import { fullyDownloaded } from './downloadRecords'

type ItemTest = (item: DownloadItem) => boolean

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

export const ofBible =
  ({ bibleId }: { bibleId: string }): ItemTest =>
  (item) =>
    item.bibleId === bibleId

export const ofCopyright =
  (place: { bibleId: string }): ItemTest =>
  (item) =>
    item.type === 'copyright' && ofBible(place)(item)

export const ofBook =
  (place: BookPlace): ItemTest =>
  (item) =>
    ofBible(place)(item) && 'bookId' in item && item.bookId === place.bookId

export const ofChapter =
  (place: ChapterPlace): ItemTest =>
  (item) =>
    ofBook(place)(item) && 'chapter' in item && Number(item.chapter) === Number(place.chapter)

export const ofVerses =
  (range: VerseRange): ItemTest =>
  (item) =>
    item.type === 'verse' &&
    ofChapter(range)(item) &&
    item.verseStart === range.verseStart &&
    item.verseEnd === range.verseEnd

export function dropItems(downloads: DownloadsState, isDropped: ItemTest) {
  downloads.queue = downloads.queue.filter((item) => !isDropped(item))
  downloads.queueBeingProcessed = downloads.queueBeingProcessed.filter((item) => !isDropped(item))
}

export function pickItem({ queue }: DownloadsState, isWanted: ItemTest) {
  const item = queue.find(isWanted)
  if (item) item.downloading = true
}

function countChapters(whole: DownloadProgress, chapters: DownloadProgress[]) {
  const downloaded = chapters.filter((chapter) => chapter.downloaded).length
  whole.percentageDownloaded = chapters.length > 0 ? downloaded / chapters.length : 0
  whole.downloaded = whole.percentageDownloaded === 1
}

function countBible(bible: BibleDownloadState) {
  const books = Object.values(bible.books.byId)
  bible.downloading = books.some((book) => book.downloading)
  countChapters(
    bible,
    books.flatMap((book) => Object.values(book.chapters)),
  )
}

function restWhenQueueIsEmpty(downloads: DownloadsState) {
  if (downloads.queue.length > 0) return
  downloads.state.status = DownloadStatus.PAUSED
  downloads.isDownloadingAll = false
}

/** Recounts the chapters of a book and of its Bible. */
export function processDownloadState(downloads: DownloadsState, place: BookPlace) {
  const bible = findBible(downloads, place)
  const book = findBook(downloads, place)
  if (!bible || !book) return
  countChapters(book, Object.values(book.chapters))
  countBible(bible)
  restWhenQueueIsEmpty(downloads)
}

/** A chapter is complete once nothing of it waits in the queue. */
export function checkChapterCompletion(downloads: DownloadsState, place: ChapterPlace) {
  if (!downloads.queue.some(ofChapter(place))) replaceChapter(downloads, place, fullyDownloaded())
}

/** Stops everything in a Bible's record that is marked as running, and counts what has arrived. */
export function pauseBibleDownloadingItems(bible: BibleDownloadState) {
  for (const book of Object.values(bible.books.byId)) {
    const chapters = Object.values(book.chapters)
    for (const chapter of chapters) chapter.downloading = false
    book.downloading = false
    countChapters(book, chapters)
  }
  countBible(bible)
}
