import type { Annotation } from '@/core/records/annotation'
import { isSameId } from '@/core/utils/isSameId'

import { firstVerseOf, isInChapter } from './annotationRecords'
import { getDisplayColor } from './highlights/highlightColors'

/** What distinguishes records that begin at the same verse. Bookmarks there are all the same. */
function getContent(record: Annotation) {
  if ('notes' in record) return record.notes.trim()
  return 'highlightedColor' in record
    ? `${record.verseEnd} ${getDisplayColor(record.highlightedColor)}`
    : ''
}

/**
 * Whether both are the same record, even if only one of them has the service's id yet. The same verse is not
 * enough: another device may have added a note or highlight of its own there.
 */
export const isSameRecord = (one: Annotation, other: Annotation) =>
  isSameId(one.id, other.id) ||
  (isInChapter(one, other) &&
    firstVerseOf(one) === firstVerseOf(other) &&
    getContent(one) === getContent(other))
