/*
 * Brings a Bible's record to rest, changing it in place from the chapters upwards.
 */
import type { BibleDownloadState, DownloadProgress } from '@/core/records/download'

/**
 * One of two chapters gives 0.5. Without chapters the share is 0, as 0 / 0 would give NaN, and the
 * whole does not count as downloaded.
 */
function countChapters(whole: DownloadProgress, chapters: DownloadProgress[]) {
  const downloaded = chapters.filter((chapter) => chapter.downloaded).length
  whole.percentageDownloaded = chapters.length > 0 ? downloaded / chapters.length : 0
  whole.downloaded = whole.percentageDownloaded === 1
}

/** Stops everything in a Bible's record that is marked as running, and counts what has arrived. */
export function pauseBibleDownloadingItems(bible: BibleDownloadState) {
  const allChapters: DownloadProgress[] = []
  for (const book of Object.values(bible.books.byId)) {
    const chapters = Object.values(book.chapters)
    for (const chapter of chapters) chapter.downloading = false
    book.downloading = false
    countChapters(book, chapters)
    allChapters.push(...chapters)
  }
  bible.downloading = false
  // Counted over chapters, not averaged over books: 1 of 1 and 0 of 3 make 0.25.
  countChapters(bible, allChapters)
}
