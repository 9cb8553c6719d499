import { current } from '@reduxjs/toolkit'

import type { AnnotationId, WireAnnotation } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { checkTempId } from '@/core/temporaryIds'
import { isEqual } from '@/core/utils/isEqual'
import { isSameId } from '@/core/utils/isSameId'

import { isInChapter, type WithId } from './annotationRecords'

/** Puts a created record first. A list that arrived before the create returned may already have it. */
const withRecord = <Entry extends WithId>(list: Entry[], record: Entry) => [
  record,
  ...list.filter(({ id }) => !isSameId(id, record.id)),
]

/**
 * Returns the offline copy with `records` in place of one chapter's records, or of all if there is
 * no `place`. Records that are not sent yet stay.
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
  // Without this, opening a chapter would save the whole copy again even if nothing has changed.
  if (isEqual(copy.filter(isReplaced), stored)) return draft
  return [...copy.filter((entry) => !isReplaced(entry)), ...stored]
}

/**
 * The handlers that the bookmarks, highlights and notes slices have in common. `copy` names the
 * field that holds the offline copy.
 */
export function createCopyHandlers<Copy extends string>(copy: Copy) {
  type Slice<Entry = WithId> = Record<Copy, Entry[]>

  function keep(slice: Slice, isKept: (entry: WithId) => boolean) {
    const entries = current<WithId[]>(slice[copy])
    // The offline queue asks for this after every replay, and a new list would be saved again.
    if (!entries.every(isKept)) slice[copy] = entries.filter(isKept)
  }

  return {
    add<Entry extends WithId>(slice: Slice<Entry>, record: Entry) {
      slice[copy] = withRecord(slice[copy], record)
    },
    update(slice: Slice, record: WithId) {
      const copied = slice[copy].find(({ id }) => isSameId(id, record.id))
      if (copied) Object.assign(copied, record)
    },
    remove: (slice: Slice, removed: WithId) => keep(slice, ({ id }) => !isSameId(id, removed.id)),

    save<Entry extends WireAnnotation>(
      slice: Slice<Entry> & { hasWholeCopy?: boolean },
      records: Entry[],
      place?: ChapterPlace,
    ) {
      Object.assign(slice, { [copy]: replaceInCopy(slice[copy], records, place) })
      if (!place) slice.hasWholeCopy = true
    },

    /** Removes the temporary record once the offline queue has created the real one. */
    dropReplayed(slice: Slice, { tempId }: { tempId?: AnnotationId }) {
      if (tempId) keep(slice, ({ id }) => id !== tempId)
    },
    dropTemporary: (slice: Slice) => keep(slice, ({ id }) => !checkTempId(id)),
  }
}
