import * as v from 'valibot'

import { chapterFileSchema } from './chapter'
import {
  dictionary,
  flag,
  key,
  label,
  list,
  nullish,
  number,
  optional,
  or,
  record,
  text,
  type Infer,
} from './lenient'

export const filmLanguageSchema = record({
  jesusFilmId: v.union([v.number(), key]),
  iso: label,
  name: label,
})
export type FilmLanguage = Infer<typeof filmLanguageSchema>

const filmSegmentSchema = record({
  title: optional(text),
  shortDescription: optional(text),
  longDescription: optional(text),
  thumbnail: optional(text),
  thumbnailHigh: optional(text),
})
type FilmSegment = Infer<typeof filmSegmentSchema>

const wireFilmSegmentSchema = record({
  ...filmSegmentSchema.entries,
  fileName: optional(text),
})

export const filmChaptersSchema = record({
  /** Segment id → book name → chapter → verse numbers. */
  verses: optional(dictionary(dictionary(dictionary(list(number))))),
  meta: optional(dictionary(wireFilmSegmentSchema)),
  /** The URL of the whole film. */
  fileName: optional(text),
  durationInMilliseconds: optional(number),
})
export type WireFilmChapters = Infer<typeof filmChaptersSchema>

/** One verse as a number, several as "first-last". */
export type FilmVerses = number | string

export interface FilmBook {
  /** The standard book id, or the film's own name for the book where none is known. */
  id: string
  bookName: string
  chapters: { chapter: string; verses: FilmVerses }[]
}

export interface JesusFilmClip extends FilmSegment {
  /** Empty when the segment has no file. */
  path: string
  books: FilmBook[]
}

/** A clip of a video fileset. One that is flagged `empty` has no URL. */
export const gospelFilmFileSchema = record({
  ...chapterFileSchema.entries,
  path: optional(text),
  empty: optional(flag),
})
export type GospelFilmFile = Infer<typeof gospelFilmFileSchema>

/** A course of the personal-witnessing page. */
export const personalWitnessingSchema = record({
  id: number,
  title: label,
  description: label,
  /** `videoId` and `hash` are the video host's. */
  videoId: v.union([key, v.pipe(v.number(), v.transform(String))]),
  hash: nullish(text),
  watched: or(flag, false),
})
export type PersonalWitnessingItem = Infer<typeof personalWitnessingSchema>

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
