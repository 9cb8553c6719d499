import type { Annotation } from '@/core/records/annotation'
import { isSameId } from '@/core/utils/isSameId'

import { firstVerseOf, isInChapter } from './annotationRecords'
import { getDisplayColor } from './highlights/highlightColors'

/** What tells records apart that begin at one verse. A bookmark has nothing of the kind. */
function getContent(record: Annotation) {
  if ('notes' in record) return record.notes
  return 'highlightedColor' in record
    ? `${record.verseEnd} ${getDisplayColor(record.highlightedColor)}`
    : ''
}

/**
 * Whether both are one record, which may have got its id between them. The same verse is not enough:
 * another device may have added a note or highlight of its own there.
 */
export const isSameRecord = (one: Annotation, other: Annotation) =>
  isSameId(one.id, other.id) ||
  (isInChapter(one, other) &&
    firstVerseOf(one) === firstVerseOf(other) &&
    getContent(one) === getContent(other))
