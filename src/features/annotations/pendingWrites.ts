import { createSelector } from '@reduxjs/toolkit'

import type { Annotation } from '@/core/records/annotation'
import { getOwn } from '@/core/utils/getOwn'
import { isRecord } from '@/core/utils/isRecord'
import type { RootState } from '@/store/rootState'
import type { QueuedAction, QueuedCalls } from '@/store/shared/queuedAction'

import type { AnnotationWrite } from './withWrites'

type Write = Pick<AnnotationWrite, 'kind' | 'change'>

/** Not the creates: a record that waits for its create is in the offline copy. */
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
 * What the service has not confirmed yet, so every list must show it. The offline queue comes first:
 * a later write to the same record would have joined it.
 */
export const getPendingWrites = createSelector(
  (state: RootState) => state.queue.actions,
  (state: RootState) => state.annotationSync.pending,
  (queue, pending): AnnotationWrite[] => {
    const queued = queue.flatMap(toWrites)
    // The queue also changes with each passage of a plan, which must not render every list again.
    return queued.length > 0 ? [...queued, ...pending] : pending
  },
)
