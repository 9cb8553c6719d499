import { createSelector } from '@reduxjs/toolkit'

import type { ChapterAnnotations } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import type {
  BibleDownloadState,
  BookDownloadState,
  DownloadedBible,
  VerseRange,
} from '@/core/records/download'
import type { RootState } from '@/store/rootState'
import { getBibleDownload, getUserDownloads } from '@/store/shared/selectors'

import { verseKey } from './files/verseKey'

type BibleId = string | null | undefined

export const getBookDownload = (state: RootState, bibleId: BibleId, bookId: string) =>
  getBibleDownload(state, bibleId)?.books.byId[bookId]

export const getChapterDownload = (state: RootState, place: ChapterPlace) =>
  getBookDownload(state, place.bibleId, place.bookId)?.chapters[place.chapter]

export const getIsChapterDownloaded = (state: RootState, place: ChapterPlace) =>
  getChapterDownload(state, place)?.downloaded ?? false

/** False also while the recording of a chapter is missing and no longer on its way. */
export const isBookComplete = (book: BookDownloadState | undefined) =>
  !!book?.downloaded && !Object.values(book.chapters).some(({ lacksAudio }) => lacksAudio)

export const isBibleComplete = (record: BibleDownloadState | undefined) =>
  !!record?.downloaded && Object.values(record.books.byId).every(isBookComplete)

export const getVerseDownload = (state: RootState, range: VerseRange) =>
  state.downloads.verses[range.bibleId]?.[verseKey(range)]

/** The chapter's file, if it was opened lately, by whichever user of the device. */
export const getOpenedChapter = (state: RootState, { bibleId, bookId, chapter }: ChapterPlace) =>
  state.downloadedChapters.opened.find(
    (entry) => entry.chapter === chapter && entry.bookId === bookId && entry.bibleId === bibleId,
  )?.file

/** The current user's stored annotations of a chapter. A file's lists are its owner's alone. */
export const getStoredAnnotations = createSelector(
  (state: RootState, place: ChapterPlace) => getChapterDownload(state, place)?.annotations,
  getOpenedChapter,
  (state: RootState) => state.downloads.currentUserId,
  (saved, file, userId): ChapterAnnotations | undefined => {
    if (saved) return saved
    if (!file || String(file.annotationsOwner) !== userId) return
    const { bookmarks = [], highlights = [], notes = [] } = file
    return { bookmarks, highlights, notes }
  },
)

/** Every Bible of which the current user has a record, the oldest first. */
export const getDownloadedBibles = createSelector(
  getUserDownloads,
  (state: RootState) => state.downloads.isDownloadingAll,
  (records, downloading): DownloadedBible[] => {
    const timeOf = ({ state }: DownloadedBible) => state.downloadedAt || Number.MAX_SAFE_INTEGER
    return Object.values(records)
      .map(({ meta, percentageDownloaded, state }) => ({
        ...meta,
        downloading,
        downloaded: percentageDownloaded === 1,
        percentageDownloaded,
        state,
      }))
      .sort((a, b) => timeOf(a) - timeOf(b))
  },
)
