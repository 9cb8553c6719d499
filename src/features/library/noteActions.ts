import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { WireNote } from '@/core/records/annotation'
import { createTempId } from '@/core/temporaryIds'
import { createThunk } from '@/core/thunkUtils'
import { formatDate } from '@/i18n/dates'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'

import {
  announceChange,
  askForUser,
  getPage,
  pageInfix,
  placeOf,
  sendOrQueue,
  type FromSelection,
} from './annotationRequests'

type NoteDraft = FromSelection<WireNote>

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    createNote: NoteDraft
    updateNote: WireNote
    deleteNote: WireNote
  }
}

const loadNotes = createThunk({
  async onStart(retrievalType: DataRetrievalTypes, context) {
    const page = getPage(retrievalType, context.getState().notes.state.meta)
    const { data, meta } = await askForUser(context, (userId) =>
      context.api.notesGet(userId, { page }),
    )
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

export const createNote = createThunk({
  async onStart(draft: NoteDraft, context): Promise<WireNote> {
    const { chapterStart: chapter, verseText, ...fields } = draft
    const now = formatDate(new Date(), 'yyyy-MM-dd HH:mm:ss')
    const times = { createdAt: fields.createdAt || now, updatedAt: fields.updatedAt || now }
    const note = { ...fields, ...times, chapter }
    if (mustQueue(context.getState())) {
      const id = createTempId()
      context.dispatch(
        addActionToQueue({ action: 'createNote', args: [{ ...draft, ...times }], filterValue: id }),
      )
      return { ...note, verseText, id }
    }
    const { data } = await askForUser(context, (userId) => context.api.noteCreate(userId, note))
    return { ...data, ...note, verseText: data.verseText ?? verseText }
  },
  actions: [
    () => action('NOTE_CREATE_START'),
    (note) => action('NOTE_CREATE_SUCCESS', { ...placeOf(note), note }),
    (error) => action('NOTE_CREATE_FAILED', { error }),
  ],
  onSuccess: announceChange('Notes'),
})

export const updateNote = createThunk({
  onStart: (note: WireNote, context) =>
    sendOrQueue(context, (userId) => context.api.noteUpdate(userId, note), {
      action: 'updateNote',
      args: [note],
      filterValue: note.id,
      swapAction: 'createNote',
    }),
  actions: [
    ({ id }) => action('NOTE_UPDATE_START', { id }),
    (_, note) => action('NOTE_UPDATE_SUCCESS', { ...placeOf(note), note }),
    (error, { id }) => action('NOTE_UPDATE_FAILED', { id, error }),
  ],
  onSuccess: announceChange('Notes'),
})

export const deleteNote = createThunk({
  onStart: (note: WireNote, context) =>
    sendOrQueue(context, (userId) => context.api.noteDelete(userId, note.id), {
      action: 'deleteNote',
      args: [note],
      filterValue: note.id,
      filterActions: ['createNote', 'updateNote'],
    }),
  actions: [
    ({ id }) => action('NOTE_DELETE_START', { id }),
    (_, note) => action('NOTE_DELETE_SUCCESS', { ...placeOf(note), note }),
    (error, { id }) => action('NOTE_DELETE_FAILED', { id, error }),
  ],
  onSuccess: announceChange('Notes'),
})
