/*
 * Downloads the text of a book, a chapter or a range of verses, stores it in files and then
 * reports success to the store. Books and chapters share one path: fetch the contents, write the
 * chapters that are not yet recorded as downloaded, queue audio. Success is dispatched last, so an
 * error or a stop on the way leaves it out. A range needs just one request and one JSON file.
 */
import { action } from '@/core/actions'
import type {
  BookDownloadItem,
  ChapterDownloadItem,
  VerseDownloadItem,
} from '@/core/records/download'
import { inTurn } from '@/core/utils/inTurn'
import { getVerseCount } from '@/features/bible/records/bookRecords'
import { files } from '@/platform/files/files'
import { UnusableResponseError } from '@/services/UnusableResponseError'

import { getChapterDownload } from '../downloadSelectors'
import { downloadPaths } from '../files/downloadPaths'
import { writeOrUpdateJsonChapter } from '../files/writeOrUpdateJsonChapter'
import { fetchContents, type ChapterContents } from './fetchContents'
import { isUnavailable, throwIfStopped, type Job } from './job'

/**
 * A page link counts as text before the page itself is fetched, so a chapter that passes can still
 * fail in fetchPage.
 */
const hasText = ({ verses, pageUrl }: ChapterContents) => verses.length > 0 || !!pageUrl

/** A refused page fails the download. A damaged one is replaced by the plain text. */
async function fetchPage(job: Job, { pageUrl, verses }: ChapterContents) {
  try {
    return pageUrl ? await job.api.downloadPage(pageUrl) : ''
  } catch (error) {
    // The type is checked first, because isUnavailable may have to find out whether the platform
    // can be reached.
    const isDamaged = error instanceof UnusableResponseError && (await isUnavailable(job, error))
    // Without verses nothing could replace the page, so even a damaged one is then an error.
    if (verses.length > 0 && isDamaged) return ''
    throw error
  }
}

async function writeText(job: Job, contents: ChapterContents) {
  const { place, verses, annotations, userId } = contents
  const { bibleId, bookId, chapter: chapterId } = place
  // Fetched before the write, so a page that fails leaves the chapter's file as it was.
  const formattedVerses = await fetchPage(job, contents)
  const text = { bibleId, bookId, chapterId, verses, formattedVerses, isLoading: false }
  await job.dispatch(
    writeOrUpdateJsonChapter({
      ...place,
      textChapter: { text },
      annotations: annotations && { ...annotations, userId },
    }),
  )
}

/**
 * Fetches and writes the text and queues the audio. Returns the chapters with text, and those that
 * have only audio.
 */
async function getText(job: Job, item: BookDownloadItem | ChapterDownloadItem) {
  const { book, chapters } = await fetchContents(job, item)
  // A book with text needs text for at least one of the requested chapters. Recordings are enough
  // only for a book without text.
  if (!chapters.some((chapter) => (book.hasText ? hasText(chapter) : chapter.hasAudio))) {
    throw new Error('No content has arrived')
  }
  // Reads the state at each call, so the later use for lacksAudio sees what has changed while the
  // texts were written.
  const recordOf = ({ place }: ChapterContents) => getChapterDownload(job.getState(), place)
  // If chapters 1 and 2 of three are recorded as downloaded, only 3 is written.
  const missing = chapters.filter((chapter) => !recordOf(chapter)?.downloaded)
  const written = missing.filter(hasText)
  // One after another. The first error ends the loop, and then no audio is queued and no success
  // reported.
  for (const chapter of written) await writeText(job, chapter)

  // A chapter with a verse count has a text. If that is missing, audio alone does not complete it.
  const withoutText = missing.filter(
    (chapter) => !hasText(chapter) && !getVerseCount(book, chapter.place.chapter),
  )
  const withoutAudio = chapters.filter((chapter) => recordOf(chapter)?.lacksAudio)
  // Say chapter 1 has just been written, 2 has only a recording and no verse count, and 3 was
  // downloaded earlier but its record lacks audio: all three are queued, provided that hasAudio is
  // true for them.
  const toQueue = [...written, ...withoutText, ...withoutAudio].filter(({ hasAudio }) => hasAudio)
  // The place adds the chapter number, which turns a book's item into one item per chapter.
  const queue = toQueue.map(({ place }) => ({ ...item, ...place, type: 'chapter' as const }))
  job.dispatch(action('ADD_AUDIO_TO_QUEUE', { queue }))
  // A chapter with neither text nor audio appears in neither list.
  return { written, awaitingAudio: withoutText.filter(({ hasAudio }) => hasAudio) }
}

/**
 * Also saves the annotations in the user's record: another user's download replaces those in the
 * file.
 */
const keepAnnotations = (chapters: ChapterContents[]) =>
  chapters.flatMap(({ place, annotations }) =>
    annotations ? action('SAVE_DOWNLOADED_ANNOTATIONS', { ...place, annotations }) : [],
  )

export async function getTextBook(job: Job, item: BookDownloadItem) {
  const book = { bibleId: item.bibleId, bookId: item.bookId }
  job.dispatch(action('DOWNLOAD_BOOK_START', book))
  const { written, awaitingAudio } = await getText(job, item)
  const numbers = (chapters: ChapterContents[]) => chapters.map(({ place }) => place.chapter)
  const chapters = { written: numbers(written), awaitingAudio: numbers(awaitingAudio) }
  // Both kinds of action go out in one synchronous thunk, so a stop cannot come between the
  // success and the annotations.
  job.dispatch((dispatch) => {
    dispatch(action('WRITE_JSON_BOOK_SUCCESS', { ...book, ...chapters }))
    for (const save of keepAnnotations(written)) dispatch(save)
  })
}

export async function getTextChapter(job: Job, item: ChapterDownloadItem) {
  const { written, awaitingAudio } = await getText(job, item)
  // A chapter that had been downloaded before, so that nothing was written, also ends as a
  // success.
  const end = awaitingAudio.length ? 'DOWNLOAD_CHAPTER_AWAITS_AUDIO' : 'WRITE_JSON_CHAPTER_SUCCESS'
  job.dispatch((dispatch) => {
    dispatch(action(end, item))
    for (const save of keepAnnotations(written)) dispatch(save)
  })
}

export async function getTextVerse(job: Job, item: VerseDownloadItem) {
  const { bibleId, bookId, chapter, verseStart, verseEnd } = item
  const range = { bibleId, bookId, chapter, verseStart, verseEnd }
  const path = downloadPaths.verseText(range)
  // The file is named after the range but the request uses the item's id, so both must describe
  // the same verses.
  const text = await job.api.downloadPassageText(item.id)
  // Notices a stop that came during the request, before anything is written.
  throwIfStopped(job)
  await inTurn(path, () => files.writeText(path, JSON.stringify(text)))
  // Follows the write, so a range whose file could not be saved is not reported as downloaded.
  job.dispatch(action('DOWNLOAD_VERSE_SUCCESS', range))
}
