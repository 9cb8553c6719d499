/*
 * Gathers the verses, page links, audio availability and annotations of a book or chapter, and
 * sorts them into one entry per chapter. The catalogue has to be loaded first, since it names the
 * filesets; the requests that depend on it then run side by side. Text, pages and audio that prove
 * unavailable are left out, while a request without any response rejects the whole fetch.
 */
import { FileSetTypes, type TestamentTypes } from '@/core/appTypes'
import { isTokenRefused, toFailure } from '@/core/failure'
import type { Filesets } from '@/core/records/bible'
import type { BookDownloadItem, ChapterDownloadItem } from '@/core/records/download'
import {
  getBibleTypedFilesets,
  getPrimaryFilesetMeta,
} from '@/features/bible/content/filesetChoice'

import { loadCatalogue } from '../loadCatalogue'
import { getAudioFilesetId } from './audioFetchers'
import { ifAvailable, isUnavailable, type Job } from './job'

type Part = { bookId: string; chapter?: number }

/** The verses of the first plain-text fileset that has any. */
async function fetchVerses(job: Job, part: Part, testament: TestamentTypes, filesets?: Filesets) {
  const filesetType = FileSetTypes.TEXT_PLAIN
  const primary = getPrimaryFilesetMeta({ filesetType, testament, filesets })
  // The primary fileset is kept even if its size does not name the testament. The filter keeps the
  // list's order, so the primary one is not necessarily tried first.
  const fitting = (getBibleTypedFilesets(filesets)[filesetType] ?? []).filter(
    (fileset) => fileset === primary || fileset.size === 'C' || fileset.size.includes(testament),
  )
  // One request at a time: a later fileset is asked only if those before it were unavailable or
  // had no verses.
  for (const { id: filesetId } of fitting) {
    const response = await ifAvailable(job, job.api.downloadVerses({ ...part, filesetId }))
    if (response?.data.length) return response.data
  }
  return []
}

/** Returns a function that tells whether to request a chapter's audio. */
async function fetchAudioTest(job: Job, part: Part & { filesetId: string }) {
  try {
    const { data } = await job.api.downloadAudioList(part)
    // One list answers for every chapter: with entries that start at 1 and 3, the function returns
    // true for 3 and false for 2.
    return (chapter: number) => data.some(({ chapterStart }) => chapterStart === chapter)
  } catch (error) {
    if (!(await isUnavailable(job, error))) throw error
    // A 404 means that there is no audio. After another error each chapter tries again by itself.
    return () => toFailure(error).code !== 404
  }
}

/** Only the annotations need the token, so an expired one must not fail the download. */
function unlessExpired(error: unknown) {
  if (isTokenRefused(toFailure(error))) return undefined
  throw error
}

/** Fetches what a book or chapter consists of, except its formatted pages and recordings. */
export async function fetchContents(job: Job, item: BookDownloadItem | ChapterDownloadItem) {
  const { api, dispatch, getState } = job
  const { bibleId, bookId, bookTestament: testament } = item
  // A book download leaves the chapter undefined, and then each chapter in the book's record gets
  // an entry below.
  const part = { bookId, chapter: item.type === 'chapter' ? item.chapter : undefined }
  // A missing id becomes NaN, or 0 if it is null. Both are falsy, so no annotations are requested.
  const userId = Number(getState().downloads.currentUserId)
  const { bible, books } = await dispatch(loadCatalogue(bibleId))
  const book = books.find((entry) => entry.bookId === bookId)
  if (!book) throw new Error(`"${bibleId}" has no book "${bookId}"`)

  const { filesets } = bible
  const filesetType = FileSetTypes.TEXT_FORMAT
  // False for a book without text and undefined without a fitting fileset. Either way no page list
  // is requested.
  const pagesId = book.hasText && getPrimaryFilesetMeta({ filesetType, testament, filesets })?.id
  const audioId = book.hasAudio && getAudioFilesetId(filesets, item)
  // Promise.all rejects as soon as one request does, so each has to turn a tolerable failure into
  // a value before it gets here.
  const [verses, pages, hasAudio, annotations] = await Promise.all([
    book.hasText ? fetchVerses(job, part, testament, filesets) : [],
    pagesId ? ifAvailable(job, api.downloadPageList({ ...part, filesetId: pagesId })) : undefined,
    audioId ? fetchAudioTest(job, { ...part, filesetId: audioId }) : undefined,
    userId ? api.downloadAnnotations(userId, { ...part, bibleId }).catch(unlessExpired) : undefined,
  ])

  const numbers = part.chapter ? [part.chapter] : book.chapters.map(({ id }) => id)
  const chapters = numbers.map((chapter) => {
    // Entries may give their chapter as a string, so "3" has to match 3.
    const isHere = (entry: { chapter: number | string }) => Number(entry.chapter) === chapter
    const startsHere = (file: { chapterStart: number }) => file.chapterStart === chapter
    const own = annotations && {
      bookmarks: annotations.bookmarks.filter(isHere),
      highlights: annotations.highlights.filter(isHere),
      notes: annotations.notes.filter(isHere),
    }
    // Annotations whose lists are all empty count as absent. A chapter with a single note still
    // carries all three lists, two of them empty.
    return {
      place: { bibleId, bookId, chapter },
      verses: verses.filter(isHere),
      pageUrl: pages?.data.find(startsHere)?.path,
      hasAudio: hasAudio?.(chapter) ?? false,
      annotations: Object.values(own ?? {}).some((list) => list.length > 0) ? own : undefined,
      userId,
    }
  })
  return { book, chapters }
}

export type ChapterContents = Awaited<ReturnType<typeof fetchContents>>['chapters'][number]
