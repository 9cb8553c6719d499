import { DataRetrievalTypes } from '@/core/appTypes'
import type { PageMeta } from '@/core/loadState'
import type { AnnotationPlace } from '@/core/records/annotation'

// What the operations on bookmarks, highlights and notes have in common.

/** A verse selection names its chapter `chapterStart`. */
export type FromSelection<Annotation> = Omit<Annotation, 'id' | 'chapter'> & {
  chapterStart: number
}

/** The part of a list's action types that says how the page was requested. */
export const pageInfix = { INITIAL_PAGE: '', NEXT_PAGE: '_MORE', REFRESH: '_REFRESH' } as const

export const getPage = (retrievalType: DataRetrievalTypes, { currentPage }: PageMeta) =>
  retrievalType === DataRetrievalTypes.NEXT_PAGE ? currentPage + 1 : 1

export const placeOf = ({ id, bibleId, bookId, chapter }: AnnotationPlace) => ({
  id,
  bibleId,
  bookId,
  chapter,
})
