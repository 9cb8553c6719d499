import type {
  Annotation,
  AnnotationId,
  AnnotationKind,
  AnnotationPlace,
} from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { checkTempId } from '@/core/temporaryIds'
import { uniqueBy } from '@/core/utils/uniqueBy'

export const annotationKinds = ['bookmarks', 'highlights', 'notes'] as const

export type WithId = { id: AnnotationId }

export const placeOf = ({ id, bibleId, bookId, chapter }: AnnotationPlace) => ({
  id,
  bibleId,
  bookId,
  chapter,
})

export const isInChapter = (record: ChapterPlace, place: ChapterPlace) =>
  record.bibleId === place.bibleId &&
  record.bookId === place.bookId &&
  Number(record.chapter) === Number(place.chapter)

export const firstVerseOf = (record: Annotation) =>
  'verse' in record ? record.verse : record.verseStart

const orderOf = ({ id }: WithId) => (checkTempId(id) ? Number.MAX_SAFE_INTEGER : Number(id))

/** Sorts the oldest first: ids grow with time, and temporary ones count as the newest. */
export const compareAge = (one: WithId, other: WithId) => orderOf(one) - orderOf(other)

/** The order in which the user sees them: bookmarks oldest first, the others newest first. */
export function sortForList<Entry extends WithId>(kind: AnnotationKind, records: Entry[]) {
  const direction = kind === 'bookmarks' ? 1 : -1
  return [...records].sort((one, other) => compareAge(one, other) * direction)
}

export const uniqueById = <Entry extends WithId>(records: Entry[]) =>
  uniqueBy(records, ({ id }) => String(id))
