import type { ChapterFile } from './chapter'

export interface FilmLanguage {
  jesusFilmId: number | string
  iso: string
  name: string
}

export interface FilmSegment {
  title?: string
  shortDescription?: string
  longDescription?: string
  thumbnail?: string
  thumbnailHigh?: string
}

export interface WireFilmSegment extends FilmSegment {
  fileName?: string
}

export interface WireFilmChapters {
  /** Segment id → book name → chapter → verse numbers. */
  verses?: Record<string, Record<string, Record<string, number[]>>>
  meta?: Record<string, WireFilmSegment>
  /** The URL of the whole film. */
  fileName?: string
  durationInMilliseconds?: number
}

/** One verse as a number, several as "first-last". */
export type VerseRange = number | string

export interface FilmBook {
  /** The standard book id, or the film's own name for the book where none is known. */
  id: string
  bookName: string
  hasStandardBookId: boolean
  chapters: { chapter: string; verses: VerseRange }[]
}

export interface JesusFilmClip extends FilmSegment {
  /** Empty when the segment has no file. */
  path: string
  books: FilmBook[]
}

/** A clip of a video fileset. One that is flagged `empty` has no URL. */
export interface GospelFilmFile extends Omit<ChapterFile, 'path'> {
  path?: string
  empty?: boolean
}

export interface GospelFilmClip extends GospelFilmFile {
  id: string
  type: 'GOSPEL_FILMS'
}

/** A JESUS film segment as an old chapter file names it. */
export interface WireChapterFilm {
  componentId: string
  verses?: number[]
  meta?: WireFilmSegment
}

export interface ChapterFilmClip extends FilmSegment {
  id: string
  componentId: string
  type: 'JESUS_FILM'
  path: string
  verses: VerseRange
}

/** A course of the personal-witnessing page. */
export interface PersonalWitnessingItem {
  id: number
  title: string
  description: string
  /** `videoId` and `hash` are the video host's. */
  videoId: string
  hash?: string | null
  watched: boolean
}

/** A clip of either film, as far as the film screen reads it and a shared link carries it. */
export interface FilmClip {
  /** The clip's URL; some records name it `fileName`. */
  path?: string
  fileName?: string
  id?: string
  title?: string
  thumbnail?: string
  bookId?: string
  bookName?: string
  chapterStart?: number
  chapterEnd?: number | null
  verseStart?: number | null
  verseEnd?: number | null
  filesetId?: string
  jesusFilmId?: number | string
  currentJesusFilmId?: number | string
}
