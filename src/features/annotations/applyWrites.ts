import { type Annotation, type AnnotationKind, isSameId } from '@/core/records/annotation'

import { isInChapter } from './annotationLists'

export interface AnnotationWrite<Entry = Annotation> {
  kind: AnnotationKind
  change: 'CREATE' | 'UPDATE' | 'DELETE'
  record: Entry
}

export const firstVerseOf = (record: Annotation) =>
  'verse' in record ? record.verse : record.verseStart

/** The reader adds no annotation where one of its kind begins, so two such records are the same. */
export const isAtSameVerse = (one: Annotation, other: Annotation) =>
  isInChapter(one, other) && firstVerseOf(one) === firstVerseOf(other)

function applyWrite<Entry extends Annotation>(list: Entry[], write: AnnotationWrite<Entry>) {
  const { change, record } = write
  switch (change) {
    case 'CREATE':
      // A list can hold the stored record before the create has returned its id.
      return [...list.filter((entry) => !isAtSameVerse(entry, record)), record]
    case 'UPDATE':
      return list.map((entry) => (isSameId(entry.id, record.id) ? record : entry))
    case 'DELETE':
      return list.filter(({ id }) => !isSameId(id, record.id))
  }
}

/** The list after the writes of its kind, whether or not it already reflects some of them. */
export const applyWrites = <Entry extends Annotation>(
  kind: AnnotationKind,
  list: Entry[],
  writes: AnnotationWrite[],
) =>
  writes
    .filter((write): write is AnnotationWrite<Entry> => write.kind === kind)
    .reduce(applyWrite, list)
