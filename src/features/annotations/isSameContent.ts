import type { Annotation } from '@/core/records/annotation'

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
 * Whether two records are one to the user, whatever their ids. The same verse is not enough: another
 * device may have added a note or highlight of its own there.
 */
export const isSameContent = (one: Annotation, other: Annotation) =>
  isInChapter(one, other) &&
  firstVerseOf(one) === firstVerseOf(other) &&
  getContent(one) === getContent(other)
