import type { AnnotationPlace } from '@/core/records/annotation'

// What the operations on bookmarks, highlights and notes have in common.

/** A verse selection names its chapter `chapterStart`. */
export type FromSelection<Annotation> = Omit<Annotation, 'id' | 'chapter'> & {
  chapterStart: number
}

export const placeOf = ({ id, bibleId, bookId, chapter }: AnnotationPlace) => ({
  id,
  bibleId,
  bookId,
  chapter,
})
