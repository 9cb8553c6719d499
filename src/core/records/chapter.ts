import * as v from 'valibot'

import type { Fileset } from './bible'
import type { ChapterFilmClip, GospelFilmClip, WireChapterFilm } from './film'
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

export interface VerseAudioSpan {
  verseStart: number
  start: number
  end: number | false
}

export type AudioKind = 'audio' | 'audio_drama'

export interface ChapterVerse extends WireVerse {
  id: number
  timestamp: Record<AudioKind, VerseAudioSpan | false>
}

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

export interface AudioChapter extends Omit<ChapterAudioFile, 'thumbnail' | 'verseEnd'> {
  /** The fileset's id. */
  id: string
  artwork: string | null
  verseEnd: number
}

/** A chapter of the oldest download layout, with its content. */
export interface Chapter {
  /** The chapter number. */
  id: number
  bibleId: string
  bookId: string
  text: { verses: ChapterVerse[]; formattedVerses?: string | null }
  audio: Partial<Record<AudioKind, AudioChapter>> | false
  video: { GOSPEL_FILMS: GospelFilmClip[]; JESUS_FILM: ChapterFilmClip[] }
}

/** A chapter file of the oldest download layout, after its keys were turned into camel case. */
export interface LegacyChapter {
  bibleId: string
  bookId: string
  id?: number | string
  chapter?: number | string
  filesets?: {
    audio?: { audio?: ChapterAudioFile; drama?: ChapterAudioFile }
    text?: { verses?: WireVerse[]; formattedVerses?: string | null }
    video?: { gospelFilms?: ChapterFile[]; jesusFilms?: WireChapterFilm[] }
  }
  timestamps?: { audio?: VerseTimestamp[]; drama?: VerseTimestamp[] }
}
