import type { ConvertedChapter, DownloadedChapter } from '@/core/records/download'
import { processReducers } from '@/core/reducerUtils'

type OpenedBook = { chapters: Record<string, DownloadedChapter | ConvertedChapter> }

/** The chapter files that have been opened, by Bible id, book id and chapter number. */
export interface DownloadedChaptersState {
  bibles: Record<string, { books: Record<string, OpenedBook> }>
}

export const initialState: DownloadedChaptersState = { bibles: {} }

export const downloadedChaptersReducer = processReducers(initialState, [])
