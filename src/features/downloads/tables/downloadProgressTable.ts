import type { ChapterAnnotations } from '@/core/records/annotation'
import type { Bible, BibleBooks, BookPlace, ChapterPlace } from '@/core/records/bible'
import type { WireCopyright } from '@/core/records/copyright'
import type { VerseRange } from '@/core/records/download'
import { createReducer } from '@/core/reducerUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'
import { initialCopyrightsState } from '@/features/bible/records/bibleRecords'

import type { DownloadsState } from '../downloadsSlice'
import { verseKey } from '../files/verseKey'
import { isBookItem, isChapterItem, isTextOf, ofBook, ofCopyright, ofVerses } from './downloadItems'
import {
  dropItems,
  findBible,
  findBook,
  findChapter,
  forgetEmptyBible,
  processDownloadState,
  replaceChapter,
} from './downloadProgress'
import { fullyDownloaded, getInitialBible, notDownloaded } from './downloadRecords'

declare module '@/core/actions' {
  interface ActionPayloads {
    DOWNLOAD_BIBLE_USER: { bible: Bible; books: BibleBooks }
    DOWNLOAD_BOOK_START: BookPlace
    DOWNLOAD_BOOK_FAILURE: BookPlace
    /** `written`: the chapters with text. `awaitingAudio`: those that have only a recording. */
    WRITE_JSON_BOOK_SUCCESS: BookPlace & { written: number[]; awaitingAudio: number[] }
    /** The chapter has no text, and is complete once its audio is there. */
    DOWNLOAD_CHAPTER_AWAITS_AUDIO: ChapterPlace
    DOWNLOAD_CHAPTER_FAILURE: ChapterPlace
    WRITE_JSON_CHAPTER_SUCCESS: ChapterPlace
    SAVE_DOWNLOADED_ANNOTATIONS: ChapterPlace & { annotations: ChapterAnnotations }
    DOWNLOAD_VERSE_SUCCESS: VerseRange
    DOWNLOAD_VERSE_FAILURE: VerseRange
    DOWNLOAD_COPYRIGHT_SUCESS: { bibleId: string; copyrights: WireCopyright[] }
    DOWNLOAD_COPYRIGHT_FAILURE: { bibleId: string }
  }
}

export const downloadProgressTable = createReducer<DownloadsState>({
  DOWNLOAD_BIBLE_USER({ bibles, currentUserId }, { bible, books }) {
    const record = getInitialBible(bible, books)
    const records = (bibles[currentUserId] ??= {})
    records[record.meta.id] = record
  },

  DOWNLOAD_BOOK_START(downloads, place) {
    for (const chapter of Object.values(findBook(downloads, place)?.chapters ?? {})) {
      if (!chapter.downloaded) chapter.downloading = true
    }
  },
  WRITE_JSON_BOOK_SUCCESS(downloads, { written, awaitingAudio, ...place }) {
    dropItems(downloads, (item) => {
      if (item.type !== 'chapter') return isBookItem(place)(item)
      // A chapter's own item has nothing left to fetch, and would fail.
      return ofBook(place)(item) && written.includes(Number(item.chapter))
    })
    const chapters = findBook(downloads, place)?.chapters ?? {}
    for (const [number, chapter] of Object.entries(chapters)) {
      // All recordings of the book are in the audio queue now.
      delete chapter.lacksAudio
      if (written.includes(Number(number))) chapters[number] = fullyDownloaded()
      else chapter.downloading = !chapter.downloaded && awaitingAudio.includes(Number(number))
    }
    processDownloadState(downloads, place)
  },
  DOWNLOAD_BOOK_FAILURE(downloads, place) {
    dropItems(downloads, isBookItem(place))
    const chapters = findBook(downloads, place)?.chapters ?? {}
    for (const chapter of Object.values(chapters)) chapter.downloading = false
    processDownloadState(downloads, place)
    forgetEmptyBible(downloads, place)
  },

  DOWNLOAD_CHAPTER_AWAITS_AUDIO: (downloads, place) => dropItems(downloads, isChapterItem(place)),
  WRITE_JSON_CHAPTER_SUCCESS(downloads, place) {
    dropItems(downloads, isChapterItem(place))
    replaceChapter(downloads, place, fullyDownloaded())
    processDownloadState(downloads, place)
  },
  DOWNLOAD_CHAPTER_FAILURE(downloads, place) {
    dropItems(downloads, isChapterItem(place))
    replaceChapter(downloads, place, notDownloaded())
    processDownloadState(downloads, place)
    forgetEmptyBible(downloads, place)
  },
  DOWNLOAD_AUDIO_DROPPED(downloads, { queue }) {
    const items = queue.filter((item) => item.type === 'chapter')
    for (const item of items) {
      const chapter = findChapter(downloads, item)
      if (chapter?.downloaded) chapter.lacksAudio = true
      else if (chapter?.downloading) chapter.downloading = downloads.queue.some(isTextOf(item))
    }
    for (const book of uniqueBy(items, ({ bibleId, bookId }) => `${bibleId}-${bookId}`)) {
      processDownloadState(downloads, book)
    }
  },
  SAVE_DOWNLOADED_ANNOTATIONS(downloads, { annotations, ...place }) {
    const chapter = findChapter(downloads, place)
    if (chapter) chapter.annotations = annotations
  },

  DOWNLOAD_VERSE_SUCCESS(downloads, range) {
    dropItems(downloads, ofVerses(range))
    const ranges = (downloads.verses[range.bibleId] ??= {})
    const { audio = false } = ranges[verseKey(range)] ?? {}
    ranges[verseKey(range)] = { text: true, audio }
  },
  COMPLETE_AUDIO_DOWNLOAD({ verses }, item) {
    if (item.type !== 'verse') return
    const ranges = (verses[item.bibleId] ??= {})
    ranges[verseKey(item)] = { ...ranges[verseKey(item)], audio: true }
  },
  DOWNLOAD_VERSE_FAILURE: (downloads, range) => dropItems(downloads, ofVerses(range)),

  DOWNLOAD_COPYRIGHT_SUCESS(downloads, { copyrights, ...place }) {
    dropItems(downloads, ofCopyright(place))
    const bible = findBible(downloads, place)
    if (!bible) return
    bible.copyrights = initialCopyrightsState(copyrights)
    bible.copyrightsDownloaded = true
  },
  DOWNLOAD_COPYRIGHT_FAILURE: (downloads, place) => dropItems(downloads, ofCopyright(place)),
})
