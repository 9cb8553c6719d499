import type { Fileset } from './bible'
import type { ChapterFilmClip, GospelFilmClip, WireChapterFilm } from './film'

export interface WireVerse {
  bookId: string
  bookName: string
  bookNameAlt?: string
  chapter: number
  verseStart: number
  verseEnd?: number | null
  verseText: string
}

/** One media file or markup page of a chapter. */
export interface ChapterFile {
  bookId: string
  bookName: string
  chapterStart: number
  chapterEnd?: number | null
  verseStart?: number | null
  verseEnd?: number | null
  /** Seconds. */
  duration?: number | null
  timestamp?: number | null
  path: string
  thumbnail?: string | null
}

export interface VerseTimestamp {
  verseStart: number | string
  /** Seconds from the start of the chapter's audio. */
  timestamp: number
  /** Added by the app; the last verse has none. */
  nextTimestamp?: number
}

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
