import type { FileSetTypes } from '@/core/appTypes'
import type { ItemState } from '@/core/loadState'

import type { ChapterPlace } from './bible'

/** The service's number, or a temporary string while the record exists only on the device. */
export type AnnotationId = number | string

export interface WireAnnotation {
  id: AnnotationId
  userId?: number
  bibleId: string
  bookId: string
  bookName: string
  chapter: number
  verseText?: string | null
  createdAt?: string
  updatedAt?: string
}

export interface WireBookmark extends WireAnnotation {
  /** The first verse. A bookmark that was just made has only this, not the range. */
  verse: number
  verseStart?: number
  verseEnd?: number
}

export interface WireHighlight extends WireAnnotation {
  verseStart: number
  verseEnd: number
  highlightStart?: number
  highlightedWords?: number | string | string[]
  /** Hex or rgba text, not always one of today's palette. */
  highlightedColor: string
  audioFilesets?: { id: string; setTypeCode: FileSetTypes }[]
}

export interface WireNote extends WireAnnotation {
  verseStart: number
  verseEnd: number
  /** The note's text. */
  notes: string
  title?: string | null
  bibleName?: string
  v2Id?: number | null
  bookmark?: number | null
}

export interface Bookmark extends WireBookmark {
  state: ItemState
}

export interface Highlight extends WireHighlight {
  state: ItemState
}

export interface Note extends WireNote {
  state: ItemState
}

export interface ChapterAnnotations {
  bookmarks: WireBookmark[]
  highlights: WireHighlight[]
  notes: WireNote[]
}

/** Names an annotation and the chapter it belongs to. */
export type AnnotationPlace = ChapterPlace & { id: AnnotationId }

export interface HighlightColor {
  /** Six hexadecimal digits without "#". */
  hex: string
}

/** A verse whose annotation was deleted before the service had given it an id. */
export interface DeletionMark extends ChapterPlace {
  verse: number
  tempId: AnnotationId
  /** The service's id, once it is known. */
  id: AnnotationId | null
}
