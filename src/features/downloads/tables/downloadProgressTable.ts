import type { ChapterAnnotations } from '@/core/records/annotation'
import type { Bible, BibleBooks, BookPlace, ChapterPlace } from '@/core/records/bible'
import type { WireCopyright } from '@/core/records/copyright'
import type { VerseRange } from '@/core/records/download'
import { createReducer } from '@/core/reducerUtils'
import { initialCopyrightsState } from '@/features/bible/records/bibleRecords'

import type { DownloadsState } from '../downloadsSlice'
import { verseKey } from '../files/verseKey'
import {
  checkChapterCompletion,
  dropItems,
  findBible,
  findBook,
  findChapter,
  ofBook,
  ofChapter,
  ofCopyright,
  ofVerses,
  pickItem,
  processDownloadState,
  replaceChapter,
} from './downloadProgress'
import { fullyDownloaded, getInitialBible, notDownloaded } from './downloadRecords'

declare module '@/core/actions' {
  interface ActionPayloads {
    DOWNLOAD_BIBLE_USER: { bible: Bible; books: BibleBooks }
    DOWNLOAD_BIBLE_START: { bibleId: string }
    DOWNLOAD_BOOK_START: BookPlace
    /**
     * The book was passed to its fetchers; `WRITE_JSON_BOOK_SUCCESS` signals that it has arrived.
     */
    DOWNLOAD_BOOK_SUCCESS: BookPlace
    DOWNLOAD_BOOK_FAILURE: BookPlace
    WRITE_JSON_BOOK_SUCCESS: BookPlace & { shouldProcessChapters: boolean }
    /** The chapter was passed to its fetchers. */
    DOWNLOAD_CHAPTER_SUCCESS: ChapterPlace
    DOWNLOAD_CHAPTER_FAILURE: ChapterPlace
    WRITE_JSON_CHAPTER_SUCCESS: ChapterPlace
    SAVE_DOWNLOADED_ANNOTATIONS: ChapterPlace & { annotations: ChapterAnnotations }
    DOWNLOAD_VERSE_START: VerseRange
    DOWNLOAD_VERSE_TEXT_SUCCESS: VerseRange
    DOWNLOAD_VERSE_SUCCESS: VerseRange
    DOWNLOAD_COPYRIGHT_START: { bibleId: string }
    DOWNLOAD_COPYRIGHT_SUCESS: { bibleId: string; copyrights: WireCopyright[] }
  }
}

function verseRecord({ verses }: DownloadsState, range: VerseRange) {
  const ranges = (verses[range.bibleId] ??= {})
  return (ranges[verseKey(range)] ??= {})
}

export const downloadProgressTable = createReducer<DownloadsState>({
  DOWNLOAD_BIBLE_USER({ bibles, currentUserId }, { bible, books }) {
    const record = getInitialBible(bible, books)
    const records = (bibles[currentUserId] ??= {})
    records[record.meta.id] = record
  },
  DOWNLOAD_BIBLE_START(downloads, place) {
    const books = Object.values(findBible(downloads, place)?.books.byId ?? {})
    // A book that is already there is not queued, so nothing would end its `downloading`.
    for (const book of books) book.downloading = !book.downloaded
  },

  DOWNLOAD_BOOK_START(downloads, place) {
    const book = findBook(downloads, place)
    if (book) book.downloading = true
  },
  DOWNLOAD_BOOK_SUCCESS(downloads, place) {
    for (const chapter of Object.values(findBook(downloads, place)?.chapters ?? {})) {
      if (!chapter.downloaded) chapter.downloading = true
    }
    pickItem(downloads, ofBook(place))
  },
  WRITE_JSON_BOOK_SUCCESS(downloads, { shouldProcessChapters, ...place }) {
    dropItems(downloads, (item) => item.type === 'book' && ofBook(place)(item))
    const book = findBook(downloads, place)
    if (!book) return
    book.downloading = false
    if (shouldProcessChapters) {
      for (const number of Object.keys(book.chapters)) book.chapters[number] = fullyDownloaded()
    }
    processDownloadState(downloads, place)
  },
  DOWNLOAD_BOOK_FAILURE(downloads, place) {
    dropItems(downloads, ofBook(place))
    const book = findBook(downloads, place)
    if (!book) return
    book.downloading = false
    for (const chapter of Object.values(book.chapters)) chapter.downloading = false
    processDownloadState(downloads, place)
  },

  DOWNLOAD_CHAPTER_SUCCESS(downloads, place) {
    pickItem(downloads, ofChapter(place))
    checkChapterCompletion(downloads, place)
  },
  WRITE_JSON_CHAPTER_SUCCESS(downloads, place) {
    dropItems(downloads, ofChapter(place))
    checkChapterCompletion(downloads, place)
    processDownloadState(downloads, place)
  },
  DOWNLOAD_CHAPTER_FAILURE(downloads, place) {
    replaceChapter(downloads, place, notDownloaded())
    dropItems(downloads, ofChapter(place))
    processDownloadState(downloads, place)
  },
  SAVE_DOWNLOADED_ANNOTATIONS(downloads, { annotations, ...place }) {
    const chapter = findChapter(downloads, place)
    if (chapter) chapter.annotations = annotations
  },

  DOWNLOAD_VERSE_START: (downloads, range) => pickItem(downloads, ofVerses(range)),
  DOWNLOAD_VERSE_TEXT_SUCCESS(downloads, range) {
    verseRecord(downloads, range).text = true
  },
  DOWNLOAD_VERSE_SUCCESS(downloads, range) {
    verseRecord(downloads, range).complete = true
    dropItems(downloads, ofVerses(range))
  },

  DOWNLOAD_COPYRIGHT_START: (downloads, place) => pickItem(downloads, ofCopyright(place)),
  DOWNLOAD_COPYRIGHT_SUCESS(downloads, { copyrights, ...place }) {
    dropItems(downloads, ofCopyright(place))
    const bible = findBible(downloads, place)
    if (!bible) return
    bible.copyrights = initialCopyrightsState(copyrights)
    bible.copyrightsDownloaded = true
  },
})
