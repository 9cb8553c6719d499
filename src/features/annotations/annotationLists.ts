import { current } from '@reduxjs/toolkit'

import type { EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import { failLoad, startLoad, type ItemState } from '@/core/loadState'
import type { AnnotationId, WireAnnotation } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { checkTempId } from '@/core/temporaryIds'
import { isEqual } from '@/core/utils/isEqual'

// The handlers that the bookmarks, highlights and notes slices have in common.

type Slice = { state: EditableListState }
type Item = { id: AnnotationId; state: ItemState }

export const isInChapter = (record: ChapterPlace, place: ChapterPlace) =>
  record.bibleId === place.bibleId &&
  record.bookId === place.bookId &&
  Number(record.chapter) === Number(place.chapter)

export const startList = ({ state }: Slice) => startLoad(state)

export const failList = ({ state }: Slice, { error }: { error: Failure }) => failLoad(state, error)

export function setItemState(list: Item[], id: AnnotationId, changes: Partial<ItemState>) {
  const item = list.find((entry) => entry.id === id)
  if (item) Object.assign(item.state, changes)
}

/** The item keeps its current state, even if the record carries an older one. */
export function updateItem(list: Item[], record: { id: AnnotationId }) {
  const item = list.find((entry) => entry.id === record.id)
  if (item) Object.assign(item, record, { state: { ...item.state, updating: false } })
}

/** Puts a created record first. A list that arrived before the create returned may already have it. */
export const withRecord = <Entry extends WireAnnotation>(list: Entry[], record: Entry) => [
  record,
  ...list.filter(({ id }) => id !== record.id),
]

export function updateInCopy(copy: WireAnnotation[], record: WireAnnotation) {
  const entry = copy.find(({ id }) => id === record.id)
  if (entry) Object.assign(entry, record)
}

/**
 * The offline copy with `records` in place of those of one chapter, or of all without `place`.
 * Records whose create is still queued stay.
 */
export function replaceInCopy<Entry extends WireAnnotation>(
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
