import type { EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import {
  failLoad,
  finishLoad,
  initialMeta,
  startLoad,
  type ItemState,
  type PageMeta,
} from '@/core/loadState'
import type { AnnotationId, DeletionMark, WireAnnotation } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { filterTempIds } from '@/core/temporaryIds'
import { isEqual } from '@/core/utils/isEqual'

// The handlers that the bookmarks, highlights and notes slices have in common.

type Paged = { state: EditableListState }
type Marked = { markedForDeletion: DeletionMark[] }
type Item = { id: AnnotationId; state: ItemState }

export const isInChapter = (record: ChapterPlace, place: ChapterPlace) =>
  record.bibleId === place.bibleId &&
  record.bookId === place.bookId &&
  Number(record.chapter) === Number(place.chapter)

export const startList = ({ state }: Paged) => startLoad(state)

export function startMore({ state }: Paged) {
  state.loadingMore = true
  state.error = false
}

export function startRefresh({ state }: Paged) {
  Object.assign(state, { refreshing: true, error: false, retryTime: 0, meta: initialMeta() })
}

export function finishFirstPage({ state }: Paged, meta: PageMeta) {
  finishLoad(state)
  Object.assign(state, { refreshing: false, meta })
}

export function finishMore({ state }: Paged, meta: PageMeta) {
  Object.assign(state, { loadingMore: false, retryTime: 0, meta })
}

export function failList({ state }: Paged, { error }: { error: Failure }) {
  failLoad(state, error)
  state.loadingMore = false
  state.refreshing = false
}

export function startCreate({ state }: Paged) {
  state.creating = true
  state.error = false
}

export function failCreate({ state }: Paged, { error }: { error: Failure }) {
  state.creating = false
  state.error = error
}

export function setItemState(list: Item[], id: AnnotationId, changes: Partial<ItemState>) {
  const item = list.find((entry) => entry.id === id)
  if (item) Object.assign(item.state, changes)
}

/** The item keeps its current state, even if the record carries an older one. */
export function updateItem(list: Item[], record: { id: AnnotationId }) {
  const item = list.find((entry) => entry.id === record.id)
  if (item) Object.assign(item, record, { state: { ...item.state, updating: false } })
}

/** The offline copy with `records` in place of those of one chapter, or of all without `place`. */
export function replaceInCopy<Entry extends WireAnnotation>(
  copy: Entry[],
  records: Entry[],
  place?: ChapterPlace,
) {
  if (!place) return records
  const stored = records.filter(filterTempIds)
  const previous = copy.filter((entry) => isInChapter(entry, place))
  // An unchanged copy need not be saved again with every chapter that is opened.
  if (isEqual(previous, stored)) return copy
  return [...copy.filter((entry) => !isInChapter(entry, place)), ...stored]
}

export function addMark(slice: Marked, mark: DeletionMark) {
  slice.markedForDeletion.push(mark)
}

export function identifyMark(slice: Marked, { tempId, id }: Pick<DeletionMark, 'tempId' | 'id'>) {
  const mark = slice.markedForDeletion.find((entry) => entry.tempId === tempId)
  if (mark) mark.id = id
}

export function removeMark(slice: Marked, { tempId }: Pick<DeletionMark, 'tempId'>) {
  slice.markedForDeletion = slice.markedForDeletion.filter((entry) => entry.tempId !== tempId)
}

export function clearMarks(slice: Marked) {
  if (slice.markedForDeletion.length > 0) slice.markedForDeletion = []
}
