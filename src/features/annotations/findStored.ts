import type { Annotation, AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { isSameId } from '@/core/utils/isSameId'

import { isSameRecord } from './isSameRecord'
import { loadChapterList } from './offlineCopies'

/**
 * Looks at the service for a record whose create may have succeeded, with only the response lost. `earlier`
 * are versions of the record that other creates have sent.
 */
export const findStored =
  <Kind extends AnnotationKind>(
    kind: Kind,
    record: AnnotationOf<Kind>,
    earlier: Annotation[] = [],
  ): AppThunk<Promise<Outcome<AnnotationOf<Kind> | undefined>>> =>
  async (dispatch, getState) => {
    const list = await dispatch(loadChapterList(kind, record))
    if (!list.ok) return list
    const result = list.result.find(
      (entry) =>
        [record, ...earlier].some((sent) => isSameRecord(sent, entry)) &&
        // Its deletion may still wait in the offline queue.
        !getState().queue.actions.some(({ filterValue }) => isSameId(filterValue, entry.id)),
    )
    return { ok: true, result }
  }
