import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import type { AnnotationId, AnnotationPlace, Note, WireNote } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { createListHandlers } from '../annotationLists'

declare module '@/core/actions' {
  interface ActionPayloads {
    NOTES_START: undefined
    NOTES_SUCCESS: { notes: WireNote[] }
    NOTES_FAILED: { error: Failure }
    NOTE_CREATE_START: undefined
    NOTE_CREATE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_CREATE_FAILED: { error: Failure }
    NOTE_UPDATE_START: { id: AnnotationId }
    NOTE_UPDATE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_UPDATE_FAILED: { id: AnnotationId; error: Failure }
    NOTE_DELETE_START: { id: AnnotationId }
    NOTE_DELETE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_DELETE_FAILED: { id: AnnotationId; error: Failure }
    /** The whole offline copy, or with `place` that chapter's part of it. */
    OFFLINE_NOTES_SAVE: { notes: WireNote[]; place?: ChapterPlace }
  }
}

export interface NotesState {
  /** The first page, for the library search. */
  notes: Note[]
  /** All of the user's notes, for use without a connection. */
  offlineNotes: WireNote[]
  /** Until the copy was fetched whole, it has only the chapters that were opened. */
  hasWholeCopy?: boolean
  state: EditableListState
}

export const initialState: NotesState = {
  notes: [],
  offlineNotes: [],
  state: initialEditableListState(),
}

const lists = createListHandlers('notes', 'offlineNotes')

export const notesReducer = processReducers(initialState, [
  createReducer<NotesState>({
    NOTES_START: lists.startLoad,
    NOTES_SUCCESS: (slice, { notes }) => lists.receive(slice, notes),
    NOTES_FAILED: lists.failLoad,

    NOTE_CREATE_SUCCESS: (slice, { note }) => lists.add(slice, note),

    NOTE_UPDATE_START: lists.startUpdate,
    NOTE_UPDATE_SUCCESS: (slice, { note }) => lists.update(slice, note),
    NOTE_UPDATE_FAILED: lists.failUpdate,

    NOTE_DELETE_START: lists.startDelete,
    NOTE_DELETE_SUCCESS: lists.remove,
    NOTE_DELETE_FAILED: lists.failDelete,

    OFFLINE_NOTES_SAVE: (slice, { notes, place }) => lists.saveCopy(slice, notes, place),

    QUEUED_ACTION_DONE: lists.dropReplayed,
    EXECUTE_QUEUE_SUCCESS: lists.dropTemporary,
  }),
])
