import * as v from 'valibot'

import type { FileSetTypes } from '@/core/appTypes'

import type { ChapterPlace } from './bible'
import {
  key,
  label,
  list,
  nullish,
  number,
  openEnum,
  optional,
  or,
  record,
  text,
  type Infer,
} from './lenient'

/** The service's number, or a temporary string while the record exists only on the device. */
export type AnnotationId = number | string

const annotationId: v.GenericSchema<unknown, AnnotationId> = number

/** A range without an end is a single verse. */
const withVerseEnd = <Range extends { verseStart: number; verseEnd: number }>(
  schema: v.GenericSchema<unknown, Range>,
) =>
  v.pipe(
    schema,
    v.transform((range): Range => ({ ...range, verseEnd: range.verseEnd || range.verseStart })),
  )

const annotationSchema = record({
  id: annotationId,
  userId: optional(number),
  bibleId: key,
  bookId: key,
  bookName: label,
  chapter: number,
  verseText: nullish(text),
  createdAt: optional(text),
  updatedAt: optional(text),
})
export type WireAnnotation = Infer<typeof annotationSchema>

export const bookmarkSchema = record({
  ...annotationSchema.entries,
  /** The first verse. A bookmark that was just made has only this, not the range. */
  verse: number,
  verseStart: optional(number),
  verseEnd: optional(number),
})
export type WireBookmark = Infer<typeof bookmarkSchema>

export const highlightSchema = withVerseEnd(
  record({
    ...annotationSchema.entries,
    verseStart: number,
    verseEnd: or(number, 0),
    highlightStart: optional(number),
    highlightedWords: optional(v.union([v.number(), text, v.array(text)])),
    /** Hex or rgba text, not always one of today's palette. Yellow when missing. */
    highlightedColor: or(key, '#FFC445'),
    audioFilesets: optional(list(record({ id: key, setTypeCode: openEnum<FileSetTypes>() }))),
  }),
)
export type WireHighlight = Infer<typeof highlightSchema>

export const noteSchema = withVerseEnd(
  record({
    ...annotationSchema.entries,
    // An old note may lack any part of its place. It is listed all the same, and can be deleted.
    bibleId: or(key, ''),
    bookId: or(key, ''),
    chapter: or(number, 0),
    verseStart: or(number, 0),
    verseEnd: or(number, 0),
    /** The note's text. */
    notes: label,
    title: nullish(text),
    bibleName: optional(text),
    v2Id: nullish(number),
    bookmark: nullish(number),
  }),
)
export type WireNote = Infer<typeof noteSchema>

export interface ChapterAnnotations {
  bookmarks: WireBookmark[]
  highlights: WireHighlight[]
  notes: WireNote[]
}

export type AnnotationKind = keyof ChapterAnnotations
export type AnnotationOf<Kind extends AnnotationKind> = ChapterAnnotations[Kind][number]
export type Annotation = AnnotationOf<AnnotationKind>

/** Names an annotation and the chapter it belongs to. */
export type AnnotationPlace = ChapterPlace & { id: AnnotationId }

export const highlightColorSchema = record({
  /** Six hexadecimal digits without "#". */
  hex: key,
})
export type HighlightColor = Infer<typeof highlightColorSchema>
