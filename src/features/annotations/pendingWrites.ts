import { createSelector } from '@reduxjs/toolkit'

import type { Annotation } from '@/core/records/annotation'
import { getOwn } from '@/core/utils/getOwn'
import { isRecord } from '@/core/utils/isRecord'
import type { RootState } from '@/store/rootState'
import type { QueuedAction, QueuedCalls } from '@/store/shared/queuedAction'

import type { AnnotationWrite } from './withWrites'

type Write = Pick<AnnotationWrite, 'kind' | 'change'>

/** Without the creates: the offline copy already contains their records. */
const queuedWrites: Partial<Record<keyof QueuedCalls, Write>> = {
  updateBookmark: { kind: 'bookmarks', change: 'UPDATE' },
  deleteBookmark: { kind: 'bookmarks', change: 'DELETE' },
  updateHighlight: { kind: 'highlights', change: 'UPDATE' },
  deleteHighlight: { kind: 'highlights', change: 'DELETE' },
  updateNote: { kind: 'notes', change: 'UPDATE' },
  deleteNote: { kind: 'notes', change: 'DELETE' },
}

function toWrites({ action, args: [record] }: QueuedAction): AnnotationWrite[] {
  const write = getOwn(queuedWrites, action)
  return write && isRecord(record) ? [{ ...write, record: record as unknown as Annotation }] : []
}

/**
 * The writes that the service has not confirmed yet. Every list has to show them. Those in the offline queue
 * come first, since they are older: a later write to the same record would also wait in the queue.
 */
export const getPendingWrites = createSelector(
  (state: RootState) => state.queue.actions,
  (state: RootState) => state.annotationSync.pending,
  (queue, pending): AnnotationWrite[] => {
    const queued = queue.flatMap(toWrites)
    // Returns the same array where possible: the queue also changes with each passage of a plan, and the
    // lists must not re-render then.
    return queued.length > 0 ? [...queued, ...pending] : pending
  },
)
