import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { WireNote } from '@/core/records/annotation'
import { createThunk } from '@/core/thunkUtils'
import { formatDate } from '@/i18n/dates'
import { requireUserId } from '@/store/shared/selectors'

import { getPage, pageInfix, placeOf, type FromSelection } from '../annotationRequests'
import { annotationChange, annotationCreate } from '../annotationWrites'

type NoteDraft = FromSelection<WireNote>

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    createNote: NoteDraft
    updateNote: WireNote
    deleteNote: WireNote
  }
}

const loadNotes = createThunk({
  async onStart(retrievalType: DataRetrievalTypes, { api, getState }) {
    const page = getPage(retrievalType, getState().notes.state.meta)
    const { data, meta } = await api.notesGet(requireUserId(getState()), { page })
    return { notes: data, meta: meta.pagination }
  },
  actions: [
    (type) => action(`NOTES${pageInfix[type]}_START`),
    (page, type) => action(`NOTES${pageInfix[type]}_SUCCESS`, page),
    (error) => action('NOTES_FAILED', { error }),
  ],
})

export const getNotes = (retrievalType: DataRetrievalTypes = DataRetrievalTypes.INITIAL_PAGE) =>
  loadNotes(retrievalType)

const createStampedNote = annotationCreate<NoteDraft, WireNote>('Note', {
  async send(api, userId, { chapterStart: chapter, verseText, ...fields }) {
    const { data } = await api.noteCreate(userId, { ...fields, chapter })
    return { ...data, ...fields, chapter, verseText: data.verseText ?? verseText }
  },
  toWaiting: ({ chapterStart: chapter, ...fields }, id) => ({ ...fields, chapter, id }),
  succeeded: (note) => action('NOTE_CREATE_SUCCESS', { ...placeOf(note), note }),
})

/** Stamped before it may be queued, so that it keeps the time at which it was written. */
export function createNote(draft: NoteDraft) {
  const now = formatDate(new Date(), 'yyyy-MM-dd HH:mm:ss')
  return createStampedNote({
    ...draft,
    createdAt: draft.createdAt || now,
    updatedAt: draft.updatedAt || now,
  })
}

export const updateNote = annotationChange<WireNote>('Note', 'UPDATE', {
  send: (api, userId, note) => api.noteUpdate(userId, note),
  succeeded: (note) => action('NOTE_UPDATE_SUCCESS', { ...placeOf(note), note }),
})

export const deleteNote = annotationChange<WireNote>('Note', 'DELETE', {
  send: (api, userId, { id }) => api.noteDelete(userId, id),
  succeeded: (note) => action('NOTE_DELETE_SUCCESS', { ...placeOf(note), note }),
})
