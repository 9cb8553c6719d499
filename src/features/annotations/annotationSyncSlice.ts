import type { Annotation, AnnotationId, AnnotationKind } from '@/core/records/annotation'
import { createReducer, processReducers } from '@/core/reducerUtils'
import { checkTempId } from '@/core/temporaryIds'

import type { AnnotationWrite } from './withWrites'

declare module '@/core/actions' {
  interface ActionPayloads {
    ANNOTATION_WRITE_START: AnnotationWrite & { key: string }
    /** `createdId` differs from `id` if the service has created the record. */
    ANNOTATION_WRITE_END: { key: string; id: AnnotationId; createdId: AnnotationId }
  }
}

/** Writes that the service's lists may not contain yet. Not persisted. */
export interface AnnotationSyncState {
  /** Not confirmed by the service yet. Every list shows them. */
  pending: (AnnotationWrite & { key: string })[]
  /** Confirmed writes. A list that was requested before them lacks them. */
  finished: (AnnotationWrite & { time: number })[]
  /** The offline copies that were fetched completely since the start or the sign-in. */
  freshCopies: Partial<Record<AnnotationKind, true>>
}

const initialState: AnnotationSyncState = {
  pending: [],
  finished: [],
  freshCopies: {},
}

const logWrite =
  <Field extends string>(kind: AnnotationKind, change: AnnotationWrite['change'], field: Field) =>
  ({ finished }: AnnotationSyncState, payload: Record<Field, Annotation>) => {
    const record = payload[field]
    // With a temporary id, the write still waits in the offline queue.
    if (!checkTempId(record.id)) finished.push({ kind, change, record, time: Date.now() })
  }

const markFresh =
  (kind: AnnotationKind) =>
  ({ freshCopies }: AnnotationSyncState, { place }: { place?: object }) => {
    if (!place) freshCopies[kind] = true
  }

export const annotationSyncReducer = processReducers(initialState, [
  createReducer<AnnotationSyncState>({
    ANNOTATION_WRITE_START({ pending }, write) {
      pending.push(write)
    },
    ANNOTATION_WRITE_END(slice, { key, id, createdId }) {
      slice.pending = slice.pending.filter((write) => write.key !== key)
      for (const { record } of slice.pending) if (record.id === id) record.id = createdId
    },

    BOOKMARK_CREATE_SUCCESS: logWrite('bookmarks', 'CREATE', 'bookmark'),
    BOOKMARK_UPDATE_SUCCESS: logWrite('bookmarks', 'UPDATE', 'bookmark'),
    BOOKMARK_DELETE_SUCCESS: logWrite('bookmarks', 'DELETE', 'bookmark'),
    HIGHLIGHT_CREATE_SUCCESS: logWrite('highlights', 'CREATE', 'highlight'),
    HIGHLIGHT_UPDATE_SUCCESS: logWrite('highlights', 'UPDATE', 'highlight'),
    HIGHLIGHT_DELETE_SUCCESS: logWrite('highlights', 'DELETE', 'highlight'),
    NOTE_CREATE_SUCCESS: logWrite('notes', 'CREATE', 'note'),
    NOTE_UPDATE_SUCCESS: logWrite('notes', 'UPDATE', 'note'),
    NOTE_DELETE_SUCCESS: logWrite('notes', 'DELETE', 'note'),

    OFFLINE_BOOKMARKS_SAVE: markFresh('bookmarks'),
    OFFLINE_HIGHLIGHTS_SAVE: markFresh('highlights'),
    OFFLINE_NOTES_SAVE: markFresh('notes'),
    LOGIN_SUCCESS(slice) {
      slice.freshCopies = {}
    },
  }),
])

export const getWritesSince = (finished: AnnotationSyncState['finished'], start: number) =>
  finished.filter(({ time }) => time >= start)
