import type { Failure } from '@/core/failure'
import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { ConvertedChapter, DownloadedChapter } from '@/core/records/download'
import { createReducer, processReducers } from '@/core/reducerUtils'

type ChapterFile = DownloadedChapter | ConvertedChapter

declare module '@/core/actions' {
  interface ActionPayloads {
    PROCESS_JSON_CHAPTER_START: undefined
    PROCESS_JSON_CHAPTER_SUCCESS: ChapterPlace & { file: ChapterFile }
    PROCESS_JSON_CHAPTER_FAILED: { error: Failure }
    UPDATE_JSON_CHAPTER_START: undefined
    UPDATE_JSON_CHAPTER_SUCCESS: undefined
    UPDATE_JSON_CHAPTER_FAILED: { error: Failure }
    DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS: ChapterPlace
    DELETE_BOOK_FROM_DOWNLOADED_CHAPTERS: BookPlace
    DELETE_BIBLE_FROM_DOWNLOADED_CHAPTERS: { bibleId: string }
  }
}

/** The chapter files that have been opened, by Bible id, book id and chapter number. */
export interface DownloadedChaptersState {
  bibles: Record<string, { books: Record<string, { chapters: Record<string, ChapterFile> }> }>
}

export const initialState: DownloadedChaptersState = { bibles: {} }

export const downloadedChaptersReducer = processReducers(initialState, [
  createReducer<DownloadedChaptersState>({
    PROCESS_JSON_CHAPTER_SUCCESS({ bibles }, { bibleId, bookId, chapter, file }) {
      const { books } = (bibles[bibleId] ??= { books: {} })
      const { chapters } = (books[bookId] ??= { chapters: {} })
      chapters[chapter] = file
    },
    DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS({ bibles }, { bibleId, bookId, chapter }) {
      delete bibles[bibleId]?.books[bookId]?.chapters[chapter]
    },
    DELETE_BOOK_FROM_DOWNLOADED_CHAPTERS({ bibles }, { bibleId, bookId }) {
      delete bibles[bibleId]?.books[bookId]
    },
    DELETE_BIBLE_FROM_DOWNLOADED_CHAPTERS({ bibles }, { bibleId }) {
      delete bibles[bibleId]
    },
  }),
])
