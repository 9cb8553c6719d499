import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import { createItemState, finishLoad } from '@/core/loadState'
import type { AnnotationId, AnnotationPlace, Note, WireNote } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import * as lists from '../annotationLists'
import { temporaryRecordsTable } from '../temporaryRecordsTable'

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

export const notesReducer = processReducers(initialState, [
  createReducer<NotesState>({
    NOTES_START: lists.startList,
    NOTES_SUCCESS(slice, { notes }) {
      slice.notes = notes.map((note) => createItemState(note))
      finishLoad(slice.state)
    },
    NOTES_FAILED: lists.failList,

    NOTE_CREATE_SUCCESS(slice, { note }) {
      slice.notes = lists.withRecord(slice.notes, createItemState(note))
      slice.offlineNotes = lists.withRecord(slice.offlineNotes, note)
    },

    NOTE_UPDATE_START: ({ notes }, { id }) =>
      lists.setItemState(notes, id, { updating: true, error: false }),
    NOTE_UPDATE_SUCCESS({ notes, offlineNotes }, { note }) {
      lists.updateItem(notes, note)
      lists.updateInCopy(offlineNotes, note)
    },
    NOTE_UPDATE_FAILED: ({ notes }, { id, error }) =>
      lists.setItemState(notes, id, { updating: false, error }),

    NOTE_DELETE_START: ({ notes }, { id }) =>
      lists.setItemState(notes, id, { deleting: true, error: false }),
    NOTE_DELETE_SUCCESS(slice, { id }) {
      slice.notes = slice.notes.filter((entry) => entry.id !== id)
      slice.offlineNotes = slice.offlineNotes.filter((entry) => entry.id !== id)
    },
    NOTE_DELETE_FAILED: ({ notes }, { id, error }) =>
      lists.setItemState(notes, id, { deleting: false, tempDeleted: false, error }),

    OFFLINE_NOTES_SAVE(slice, { notes, place }) {
      slice.offlineNotes = lists.replaceInCopy(slice.offlineNotes, notes, place)
      if (!place) slice.hasWholeCopy = true
    },
  }),
  temporaryRecordsTable('notes'),
  temporaryRecordsTable('offlineNotes'),
])
