import type { FileSetTypes, TestamentTypes } from '@/core/appTypes'
import type { LoadState } from '@/core/loadState'
import type { ChapterAnnotations } from './annotation'
import type { Copyright } from './copyright'

export interface Fileset {
  id: string
  type: FileSetTypes
  /** Coverage: "C", "P", "S", or a code that contains "OT" or "NT". */
  size: string
  codec?: string
  bitrate?: string
  assetId?: string
}

/** Filesets by asset store: the platform's main store and its video store. */
export interface Filesets {
  hlxProd?: Fileset[]
  hlxVid?: Fileset[]
}

/** The short form in which a Bible names its own books. */
export interface BookSummary {
  bookId: string
  name: string
  testament: TestamentTypes
  chapters: number[]
}

export interface WireBible {
  /** Three letters of language, then the version code: "ENGKJV". */
  abbr: string
  name: string
  /** The name in the Bible's own language. */
  vname?: string | null
  language: string
  languageId?: number
  iso: string
  date?: string | null
  filesets?: Filesets
  /** Sent, like `books`, only when the Bible is requested individually. */
  alphabet?: { name: string; direction: 'ltr' | 'rtl'; script: string } | null
  books?: BookSummary[]
}

export interface ContentFlags {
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

export interface WireBook extends BookSummary {
  bookIdUsfx?: string
  bookIdOsis?: string
  bookGroup?: string
  bookOrder: number
  testamentOrder: number
  contentTypes?: string[]
  versesCount?: { chapter: number; verses: number }[]
}

/** Each Bible stores over a thousand of these, so they carry no content. */
export interface BookChapter {
  /** The chapter number. */
  id: number
  annotations?: ChapterAnnotations
}

export interface Book extends Omit<WireBook, 'chapters' | 'contentTypes'>, ContentFlags {
  id: string
  /** The field that orders the book within its testament. */
  sortOrderString: 'testamentOrder' | 'bookOrder'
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
export interface BibleDefaults {
  audio: string
  text: string
  video: string
}

export interface BookPlace {
  bibleId: string
  bookId: string
}

/** The one way to refer to a chapter. */
export interface ChapterPlace extends BookPlace {
  chapter: number
}
