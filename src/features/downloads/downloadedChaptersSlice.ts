import type { Failure } from '@/core/failure'
import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { ChapterFileContents } from '@/core/records/download'
import { createReducer, processReducers } from '@/core/reducerUtils'

/** Well above what the reader and the player show at once, or they would evict each other's. */
const KEPT_CHAPTERS = 12

declare module '@/core/actions' {
  interface ActionPayloads {
    PROCESS_JSON_CHAPTER_START: undefined
    PROCESS_JSON_CHAPTER_SUCCESS: ChapterPlace & { file: ChapterFileContents }
    PROCESS_JSON_CHAPTER_FAILED: { error: Failure }
    UPDATE_JSON_CHAPTER_START: undefined
    UPDATE_JSON_CHAPTER_SUCCESS: undefined
    UPDATE_JSON_CHAPTER_FAILED: { error: Failure }
    DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS: ChapterPlace
    DELETE_BOOK_FROM_DOWNLOADED_CHAPTERS: BookPlace
    DELETE_BIBLE_FROM_DOWNLOADED_CHAPTERS: { bibleId: string }
  }
}

/** The chapter files that were opened last, the oldest first. */
export interface DownloadedChaptersState {
  opened: (ChapterPlace & { file: ChapterFileContents })[]
}

export const initialState: DownloadedChaptersState = { opened: [] }

/** Drops the chapters of a Bible, of a book, or one chapter. */
function forget(
  slice: DownloadedChaptersState,
  { bibleId, bookId, chapter }: Partial<ChapterPlace>,
) {
  slice.opened = slice.opened.filter(
    (entry) =>
      entry.bibleId !== bibleId ||
      entry.bookId !== (bookId ?? entry.bookId) ||
      entry.chapter !== (chapter ?? entry.chapter),
  )
}

export const downloadedChaptersReducer = processReducers(initialState, [
  createReducer<DownloadedChaptersState>({
    PROCESS_JSON_CHAPTER_SUCCESS(slice, entry) {
      forget(slice, entry)
      slice.opened = [...slice.opened, entry].slice(-KEPT_CHAPTERS)
    },
    DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS: forget,
    DELETE_BOOK_FROM_DOWNLOADED_CHAPTERS: forget,
    DELETE_BIBLE_FROM_DOWNLOADED_CHAPTERS: forget,
  }),
])
