import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { AnnotationPlace, Note, WireNote } from '@/core/records/annotation'
import { processReducers } from '@/core/reducerUtils'

import { temporaryRecordsTable } from './temporaryRecordsTable'

declare module '@/core/actions' {
  interface ActionPayloads {
    NOTE_CREATE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_UPDATE_SUCCESS: AnnotationPlace & { note: WireNote }
    NOTE_DELETE_SUCCESS: AnnotationPlace & { note: Omit<WireNote, 'id'> }
  }
}

export interface NotesState {
  notes: Note[]
  /** All of the user's notes, for use without a connection. */
  offlineNotes: WireNote[]
  state: EditableListState
}

export const initialState: NotesState = {
  notes: [],
  offlineNotes: [],
  state: initialEditableListState(),
}

export const notesReducer = processReducers(initialState, [temporaryRecordsTable('notes')])
