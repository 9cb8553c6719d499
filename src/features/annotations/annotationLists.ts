import { current } from '@reduxjs/toolkit'

import type { EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import { failLoad, finishLoad, initialItemState, startLoad, type ItemState } from '@/core/loadState'
import type {
  AnnotationId,
  AnnotationKind,
  AnnotationOf,
  WireAnnotation,
} from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { checkTempId } from '@/core/temporaryIds'
import { isEqual } from '@/core/utils/isEqual'
import { uniqueBy } from '@/core/utils/uniqueBy'

type WithId = { id: AnnotationId }

export const isInChapter = (record: ChapterPlace, place: ChapterPlace) =>
  record.bibleId === place.bibleId &&
  record.bookId === place.bookId &&
  Number(record.chapter) === Number(place.chapter)

const orderOf = ({ id }: WithId) => (checkTempId(id) ? Number.MAX_SAFE_INTEGER : Number(id))

/** Sorts the oldest first: the service's ids grow, and a temporary one is newer than any of them. */
export const compareAge = (one: WithId, other: WithId) => orderOf(one) - orderOf(other)

export const uniqueById = <Entry extends WithId>(records: Entry[]) =>
  uniqueBy(records, ({ id }) => String(id))

/** Puts a created record first. A list that arrived before the create returned may already have it. */
const withRecord = <Entry extends WithId>(list: Entry[], record: Entry) => [
  record,
  ...list.filter(({ id }) => id !== record.id),
]

/**
 * The offline copy with `records` in place of those of one chapter, or of all without `place`.
 * Records whose create is still queued stay.
 */
function replaceInCopy<Entry extends WireAnnotation>(
  draft: Entry[],
  records: Entry[],
  place?: ChapterPlace,
) {
  // Searching the draft would create a proxy for each of the user's annotations.
  const copy = current<WireAnnotation[]>(draft) as Entry[]
  const isReplaced = (entry: Entry) =>
    !checkTempId(entry.id) && (!place || isInChapter(entry, place))
  const stored = records.filter(({ id }) => !checkTempId(id))
  // An unchanged copy need not be saved again with every chapter that is opened.
  if (isEqual(copy.filter(isReplaced), stored)) return draft
  return [...copy.filter((entry) => !isReplaced(entry)), ...stored]
}

/**
 * The handlers that the bookmarks, highlights and notes slices have in common. A slice holds the
 * first page of its kind under `list`, and the offline copy under `copy`.
 */
export function createListHandlers<List extends AnnotationKind, Copy extends string>(
  list: List,
  copy: Copy,
) {
  type Entry = AnnotationOf<List>
  type Lists = Record<List | Copy, Entry[]>
  type Loading = { state: EditableListState }
  type Items = Record<List, (WithId & { state: ItemState })[]>

  const setItemState =
    (changes: Partial<ItemState>) =>
    (slice: Items, { id, error }: WithId & { error?: Failure }) => {
      const item = slice[list].find((entry) => entry.id === id)
      if (item) Object.assign(item.state, changes, { error: error ?? false })
    }

  function keep(slice: Lists, isKept: (entry: WithId) => boolean) {
    slice[list] = slice[list].filter(isKept)
    slice[copy] = slice[copy].filter(isKept)
  }

  return {
    startLoad: ({ state }: Loading) => startLoad(state),
    receive(slice: Lists & Loading, records: Entry[]) {
      Object.assign(slice, { [list]: records.map(initialItemState) })
      finishLoad(slice.state)
    },
    failLoad: ({ state }: Loading, { error }: { error: Failure }) => failLoad(state, error),

    add(slice: Lists, record: Entry) {
      slice[list] = withRecord(slice[list], initialItemState(record))
      slice[copy] = withRecord(slice[copy], record)
    },

    startUpdate: setItemState({ updating: true }),
    failUpdate: setItemState({ updating: false }),
    update(slice: Items & Lists, record: Entry) {
      const item = slice[list].find(({ id }) => id === record.id)
      // The item keeps its current state, even if the record carries an older one.
      if (item) Object.assign(item, record, { state: { ...item.state, updating: false } })
      const copied = slice[copy].find(({ id }) => id === record.id)
      if (copied) Object.assign(copied, record)
    },

    startDelete: setItemState({ deleting: true }),
    failDelete: setItemState({ deleting: false, tempDeleted: false }),
    remove: (slice: Lists, removed: WithId) => keep(slice, ({ id }) => id !== removed.id),

    saveCopy(slice: Lists & { hasWholeCopy?: boolean }, records: Entry[], place?: ChapterPlace) {
      Object.assign(slice, { [copy]: replaceInCopy(slice[copy], records, place) })
      if (!place) slice.hasWholeCopy = true
    },

    /** A record made offline leaves once the replay has added the service's record. */
    dropReplayed(slice: Lists, { tempId }: { tempId?: AnnotationId }) {
      if (tempId) keep(slice, ({ id }) => id !== tempId)
    },
    dropTemporary: (slice: Lists) => keep(slice, ({ id }) => !checkTempId(id)),
  }
}
