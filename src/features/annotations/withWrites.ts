import type { Annotation, AnnotationKind } from '@/core/records/annotation'
import { isSameId } from '@/core/utils/isSameId'

import { isSameRecord } from './isSameRecord'

export interface AnnotationWrite<Entry = Annotation> {
  kind: AnnotationKind
  change: 'CREATE' | 'UPDATE' | 'DELETE'
  record: Entry
}

function applyWrite<Entry extends Annotation>(list: Entry[], write: AnnotationWrite<Entry>) {
  const { change, record } = write
  switch (change) {
    case 'CREATE':
      // The list may contain the created record already, under the service's id.
      return [...list.filter((entry) => !isSameRecord(entry, record)), record]
    case 'UPDATE':
      return list.map((entry) => (isSameId(entry.id, record.id) ? record : entry))
    case 'DELETE':
      return list.filter(({ id }) => !isSameId(id, record.id))
  }
}

/** The list with the writes of its kind, even if it already contains some of them. */
export const withWrites = <Entry extends Annotation>(
  kind: AnnotationKind,
  list: Entry[],
  writes: AnnotationWrite[],
) =>
  writes
    .filter((write): write is AnnotationWrite<Entry> => write.kind === kind)
    .reduce(applyWrite, list)
