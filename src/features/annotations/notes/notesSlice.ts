import type { Failure } from '@/core/failure'
import type { AnnotationId, AnnotationPlace, WireNote } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { createCopyHandlers } from '../offlineCopyHandlers'

declare module '@/core/actions' {
  interface ActionPayloads {
    NOTE_CREATE_START: undefined
    NOTE_CREATE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_CREATE_FAILED: { error: Failure }
    NOTE_UPDATE_START: { id: AnnotationId }
    NOTE_UPDATE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_UPDATE_FAILED: { id: AnnotationId; error: Failure }
    NOTE_DELETE_START: { id: AnnotationId }
    NOTE_DELETE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_DELETE_FAILED: { id: AnnotationId; error: Failure }
    /** Saves the whole offline copy or, with `place`, that chapter's part of it. */
    OFFLINE_NOTES_SAVE: { notes: WireNote[]; place?: ChapterPlace }
  }
}

export interface NotesState {
  /** All of the user's notes. */
  offlineNotes: WireNote[]
  /** Until the copy is complete, it has only the chapters that were opened. */
  hasWholeCopy?: boolean
}

export const initialState: NotesState = { offlineNotes: [] }

const copy = createCopyHandlers('offlineNotes')

export const notesReducer = processReducers(initialState, [
  createReducer<NotesState>({
    NOTE_CREATE_SUCCESS: (slice, { note }) => copy.add(slice, note),
    NOTE_UPDATE_SUCCESS: (slice, { note }) => copy.update(slice, note),
    NOTE_DELETE_SUCCESS: copy.remove,

    OFFLINE_NOTES_SAVE: (slice, { notes, place }) => copy.save(slice, notes, place),

    QUEUED_ACTION_DONE: copy.dropReplayed,
    EXECUTE_QUEUE_SUCCESS: copy.dropTemporary,
  }),
])
