import { type Annotation, type AnnotationKind, isSameId } from '@/core/records/annotation'

import { isInChapter } from './annotationLists'

export interface AnnotationWrite<Entry = Annotation> {
  kind: AnnotationKind
  change: 'CREATE' | 'UPDATE' | 'DELETE'
  record: Entry
}

export const firstVerseOf = (record: Annotation) =>
  'verse' in record ? record.verse : record.verseStart

/** Two records of one kind at one verse are the same: the reader adds no second one there. */
export const isAtSameVerse = (one: Annotation, other: Annotation) =>
  isInChapter(one, other) && firstVerseOf(one) === firstVerseOf(other)

function applyWrite<Entry extends Annotation>(list: Entry[], write: AnnotationWrite<Entry>) {
  const { change, record } = write
  switch (change) {
    case 'CREATE':
      // The list may contain the created record already, under the service's id.
      return [...list.filter((entry) => !isAtSameVerse(entry, record)), record]
    case 'UPDATE':
      return list.map((entry) => (isSameId(entry.id, record.id) ? record : entry))
    case 'DELETE':
      return list.filter(({ id }) => !isSameId(id, record.id))
  }
}

/** Applies the writes of this kind to the list, even if it already contains some of them. */
export const applyWrites = <Entry extends Annotation>(
  kind: AnnotationKind,
  list: Entry[],
  writes: AnnotationWrite[],
) =>
  writes
    .filter((write): write is AnnotationWrite<Entry> => write.kind === kind)
    .reduce(applyWrite, list)
