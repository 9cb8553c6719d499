import type { BookPlace, ChapterPlace } from '@/core/records/bible'
import type { DownloadItem, VerseRange } from '@/core/records/download'

import { verseKey } from '../files/verseKey'

export type ItemTest = (item: DownloadItem) => boolean

/** Items that fetch the same files have the same key. So do a passage and its item. */
export function itemKey(item: DownloadItem | ({ type: 'verse' } & VerseRange)) {
  switch (item.type) {
    case 'copyright':
      return `${item.bibleId}-copyright`
    case 'book':
      return `${item.bibleId}-${item.bookId}`
    case 'chapter':
      return `${item.bibleId}-${item.bookId}-${item.chapter}`
    case 'verse':
      return `${item.bibleId}-${item.bookId}-${verseKey(item)}`
  }
}

export function ofItem(wanted: DownloadItem): ItemTest {
  const key = itemKey(wanted)
  return (item) => itemKey(item) === key
}

export const ofBible =
  ({ bibleId }: { bibleId: string }): ItemTest =>
  (item) =>
    item.bibleId === bibleId

export const ofCopyright =
  (place: { bibleId: string }): ItemTest =>
  (item) =>
    item.type === 'copyright' && ofBible(place)(item)

export const ofBook =
  (place: BookPlace): ItemTest =>
  (item) =>
    ofBible(place)(item) && 'bookId' in item && item.bookId === place.bookId

export const ofChapter =
  (place: ChapterPlace): ItemTest =>
  (item) =>
    ofBook(place)(item) && 'chapter' in item && Number(item.chapter) === Number(place.chapter)

export const ofVerses =
  (range: VerseRange): ItemTest =>
  (item) =>
    item.type === 'verse' &&
    ofChapter(range)(item) &&
    item.verseStart === range.verseStart &&
    item.verseEnd === range.verseEnd

/** Only the book's own item, without those of its chapters and passages. */
export const isBookItem =
  (place: BookPlace): ItemTest =>
  (item) =>
    item.type === 'book' && ofBook(place)(item)

export const isChapterItem =
  (place: ChapterPlace): ItemTest =>
  (item) =>
    item.type === 'chapter' && ofChapter(place)(item)

/** Whether an item will write this chapter's text. */
export const isTextOf =
  (place: ChapterPlace): ItemTest =>
  (item) =>
    isBookItem(place)(item) || isChapterItem(place)(item)
