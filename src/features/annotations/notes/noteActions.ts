import { action } from '@/core/actions'
import type { WireNote } from '@/core/records/annotation'
import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { formatDate } from '@/i18n/dates'

import { placeOf } from '../annotationRecords'
import {
  type CreateDetails,
  type FromSelection,
  makeChangeThunk,
  makeCreateThunk,
} from '../makeAnnotationThunks'

type NoteDraft = FromSelection<WireNote>

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    createNote: NoteDraft
    updateNote: WireNote
    deleteNote: WireNote
  }
}

const createStampedNote = makeCreateThunk<NoteDraft, WireNote>('Note', {
  async send(api, userId, draft) {
    const { chapterStart: chapter, ...fields } = draft
    const { data } = await api.noteCreate(userId, { ...draft, chapter })
    return { ...data, ...fields, chapter }
  },
  toRecord: ({ chapterStart: chapter, ...fields }, id) => ({ ...fields, chapter, id }),
  succeeded: (note) => action('NOTE_CREATE_SUCCESS', { ...placeOf(note), note }),
})

/** The time is set here, since the offline queue may send the note much later. */
export function createNote(draft: NoteDraft & CreateDetails) {
  const now = formatDate(new Date(), 'yyyy-MM-dd HH:mm:ss')
  return createStampedNote({
    ...draft,
    createdAt: draft.createdAt || now,
    updatedAt: draft.updatedAt || now,
  })
}

export const updateNote = makeChangeThunk<WireNote>('Note', 'UPDATE', {
  send: (api, userId, note) => api.noteUpdate(userId, note),
  succeeded: (note) => action('NOTE_UPDATE_SUCCESS', { ...placeOf(note), note }),
})

/** For the offline queue: a note that another device has deleted is created anew. */
export const resendNoteUpdate =
  (note: WireNote): AppThunk<Promise<Outcome>> =>
  async (...context) => {
    const outcome = await updateNote(note)(...context)
    if (outcome.ok || outcome.error.code !== 404) return outcome
    const { id, chapter: chapterStart, ...fields } = note
    // Looks for it first, since an earlier replay may have lost the response.
    return createNote({ ...fields, chapterStart, mayBeStored: true })(...context)
  }

export const deleteNote = makeChangeThunk<WireNote>('Note', 'DELETE', {
  send: (api, userId, { id }) => api.noteDelete(userId, id),
  succeeded: (note) => action('NOTE_DELETE_SUCCESS', { ...placeOf(note), note }),
})
