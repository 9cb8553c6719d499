import * as v from 'valibot'

import { TestamentTypes, type FileSetTypes } from '@/core/appTypes'
import type { LoadState } from '@/core/loadState'
import { softenCapitals } from '@/core/utils/text'
import type { Copyright } from './copyright'
import {
  key,
  label,
  list,
  listOrEmpty,
  nullish,
  number,
  openEnum,
  optional,
  or,
  record,
  text,
  type Infer,
} from './lenient'

export const filesetSchema = record({
  id: key,
  type: openEnum<FileSetTypes>(),
  /** Coverage: "C", "P", "S", or a code that contains "OT" or "NT". */
  size: label,
  codec: optional(text),
  bitrate: optional(text),
  assetId: optional(text),
})
export type Fileset = Infer<typeof filesetSchema>

/** Filesets by asset store: the platform's main store and its video store. */
const filesetsSchema = record({
  hlxProd: optional(list(filesetSchema)),
  hlxVid: optional(list(filesetSchema)),
})
export type Filesets = Infer<typeof filesetsSchema>

/** The short form in which a Bible names its own books. */
const bookSummarySchema = record({
  bookId: key,
  name: label,
  testament: v.enum(TestamentTypes),
  chapters: list(number),
})
export type BookSummary = Infer<typeof bookSummarySchema>

export const bibleSchema = record({
  /** Three letters of language, then the version code: "ENGKJV". */
  abbr: key,
  name: label,
  /** The name in the Bible's own language. */
  vname: nullish(text),
  language: label,
  languageId: optional(number),
  iso: label,
  date: nullish(text),
  filesets: optional(filesetsSchema),
  /** Sent, like `books`, only when the Bible is requested individually. */
  alphabet: nullish(record({ name: label, direction: v.picklist(['ltr', 'rtl']), script: label })),
  books: optional(list(bookSummarySchema)),
})
export type WireBible = Infer<typeof bibleSchema>

interface ContentFlags {
  hasAudio: boolean
  hasText: boolean
  hasVideo: boolean
}

export interface Bible extends WireBible, ContentFlags {
  id: string
  books: BookSummary[]
  hasFilesets: boolean
  state: LoadState
  copyright?: { copyrights?: Copyright[]; state: LoadState }
  downloadable?: { isDownloadable?: boolean; state: LoadState }
}

export const bookSchema = v.pipe(
  record({
    ...bookSummarySchema.entries,
    chapters: listOrEmpty(number),
    bookIdUsfx: optional(text),
    bookIdOsis: optional(text),
    bookGroup: optional(text),
    bookOrder: or(number, 0),
    testamentOrder: or(number, 0),
    contentTypes: optional(list(text)),
    versesCount: optional(list(record({ chapter: number, verses: number }))),
  }),
  v.transform(({ name, chapters, ...book }) => ({
    ...book,
    name: softenCapitals(name) || book.bookId,
    // A book without a list of chapters still has them in its verse counts.
    chapters:
      chapters.length > 0 ? chapters : (book.versesCount ?? []).map(({ chapter }) => chapter),
  })),
  v.check((book) => book.chapters.length > 0),
)
export type WireBook = Infer<typeof bookSchema>

/** Each Bible stores over a thousand of these, so they carry no content. */
interface BookChapter {
  /** The chapter number. */
  id: number
}

export interface Book extends Omit<WireBook, 'chapters' | 'contentTypes'>, ContentFlags {
  id: string
  chapters: BookChapter[]
  state: LoadState
}

/** Book ids by testament, in Bible order. */
export interface BookOrders {
  oldTestamentOrder: string[]
  newTestamentOrder: string[]
  apOrder: string[]
}

export interface BibleBooks extends BookOrders {
  byId: Record<string, Book>
}

export interface BibleLocation {
  /** Null until a Bible is chosen. */
  bibleId: string | null
  bookId: string
  chapter: number
  verse?: number
}

/** The ids of the Bibles that serve an interface language by default. */
export const bibleDefaultsSchema = record({
  audio: label,
  text: label,
  video: label,
})
export type BibleDefaults = Infer<typeof bibleDefaultsSchema>

export interface BookPlace {
  bibleId: string
  bookId: string
}

/** The one way to refer to a chapter. */
export interface ChapterPlace extends BookPlace {
  chapter: number
}
