import * as v from 'valibot'

import type { Fileset } from './bible'
import { key, label, nullish, number, optional, or, record, text, type Infer } from './lenient'

export const verseSchema = record({
  bookId: label,
  bookName: label,
  bookNameAlt: optional(text),
  chapter: number,
  verseStart: number,
  verseEnd: nullish(number),
  verseText: text,
})
export type WireVerse = Infer<typeof verseSchema>

/** One media file or markup page of a chapter. */
export const chapterFileSchema = record({
  bookId: label,
  bookName: label,
  chapterStart: or(number, 0),
  chapterEnd: nullish(number),
  verseStart: nullish(number),
  verseEnd: nullish(number),
  /** Seconds. */
  duration: nullish(number),
  timestamp: nullish(number),
  path: key,
  thumbnail: nullish(text),
})
export type ChapterFile = Infer<typeof chapterFileSchema>

export const verseTimestampSchema = record({
  verseStart: v.union([v.number(), key]),
  /** Seconds from the start of the chapter's audio. */
  timestamp: number,
  /** Added by the app; the last verse has none. */
  nextTimestamp: optional(number),
})
export type VerseTimestamp = Infer<typeof verseTimestampSchema>

export type AudioKind = 'audio' | 'audio_drama'

export interface ChapterText {
  bibleId: string
  bookId: string
  chapterId: number | string
  verses?: WireVerse[]
  /** The chapter as markup, where the Bible has a formatted text. */
  formattedVerses?: string | null
  isLoading: boolean
}

/** A chapter's audio file with the fileset it was chosen from. */
export interface ChapterAudioFile extends ChapterFile {
  fileset: Pick<Fileset, 'id' | 'assetId'>
}
