import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { VerseRange } from '@/core/records/download'
import { createReducer } from '@/core/reducerUtils'

import type { DownloadsState } from '../downloadsSlice'
import { verseKey } from '../files/verseKey'
import { ofBible, ofBook, ofChapter, ofVerses } from './downloadItems'
import {
  dropItems,
  endDownloadingAll,
  findBook,
  processDownloadState,
  replaceChapter,
} from './downloadProgress'
import { getInitialChapters, notDownloaded } from './downloadRecords'

declare module '@/core/actions' {
  interface ActionPayloads {
    DOWNLOADED_VERSE_DELETE: VerseRange
    DOWNLOADED_VERSE_DELETE_ALL: { bibleId: string }
    DOWNLOADED_CHAPTER_DELETE: ChapterPlace
    DOWNLOADED_BOOK_DELETE: BookPlace
    DOWNLOADED_BIBLE_DELETE: { bibleId: string }
  }
}

export const downloadDeletionTable = createReducer<DownloadsState>({
  DOWNLOADED_VERSE_DELETE(downloads, range) {
    dropItems(downloads, ofVerses(range))
    delete downloads.verses[range.bibleId]?.[verseKey(range)]
  },
  DOWNLOADED_VERSE_DELETE_ALL({ verses }, { bibleId }) {
    verses[bibleId] = {}
  },
  DOWNLOADED_CHAPTER_DELETE(downloads, place) {
    dropItems(downloads, ofChapter(place))
    replaceChapter(downloads, place, notDownloaded())
    processDownloadState(downloads, place)
  },
  DOWNLOADED_BOOK_DELETE(downloads, place) {
    dropItems(downloads, ofBook(place))
    const book = findBook(downloads, place)
    if (book) book.chapters = getInitialChapters(Object.keys(book.chapters))
    processDownloadState(downloads, place)
  },
  DOWNLOADED_BIBLE_DELETE(downloads, place) {
    dropItems(downloads, ofBible(place))
    delete downloads.bibles[downloads.currentUserId]?.[place.bibleId]
    endDownloadingAll(downloads)
  },
})
