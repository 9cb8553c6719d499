import { action } from '@/core/actions'
import { SIGNED_OUT } from '@/core/failure'
import type {
  Annotation,
  AnnotationId,
  AnnotationKind,
  AnnotationOf,
} from '@/core/records/annotation'
import { checkTempId, createTempId } from '@/core/temporaryIds'
import type { AppThunk, Outcome, ThunkCreator } from '@/core/thunkUtils'
import { isSameId } from '@/core/utils/isSameId'
import { getStoredId, mustQueue } from '@/store/shared/queueActions'
import { getUserId } from '@/store/shared/selectors'

import { firstVerseOf } from './annotationRecords'
import { createBookmark, deleteBookmark, updateBookmark } from './bookmarks/bookmarkActions'
import { findStored } from './findStored'
import { createHighlight, deleteHighlight, updateHighlight } from './highlights/highlightActions'
import { createNote, deleteNote, updateNote } from './notes/noteActions'
import type { AnnotationWrite } from './withWrites'

type Change = AnnotationWrite['change']
type Written = Outcome<Annotation | void>
type Senders<Entry> = Record<Change, ThunkCreator<Entry, Entry | void>>

const senders: { [Kind in AnnotationKind]: Senders<AnnotationOf<Kind>> } = {
  bookmarks: {
    CREATE: ({ id: tempId, chapter, verse, verseEnd = verse, ...fields }) =>
      createBookmark({
        ...fields,
        tempId,
        chapterStart: chapter,
        verseStart: verse,
        verseEnd,
        asQuery: true,
        // Another device may have bookmarked the verse since the chapter was opened.
        mayBeStored: true,
      }),
    UPDATE: updateBookmark,
    DELETE: deleteBookmark,
  },
  highlights: {
    CREATE: ({ id: tempId, ...draft }) => createHighlight({ ...draft, tempId, asQuery: true }),
    UPDATE: updateHighlight,
    DELETE: deleteHighlight,
  },
  notes: {
    CREATE: ({ id: tempId, chapter, ...fields }) =>
      createNote({ ...fields, tempId, chapterStart: chapter }),
    UPDATE: updateNote,
    DELETE: deleteNote,
  },
}

/** The last write at each verse. The next one waits for it, and needs to know whether it failed. */
const lastWrites = new Map<string, Promise<Written>>()

const writesUnderWay = new Set<Promise<Written>>()

/** Waits for all running writes. Resolves to whether all of them succeeded. */
export const whenWritten = async () => (await Promise.all(writesUnderWay)).every(({ ok }) => ok)

/**
 * The versions of each new note, and the new bookmarks or highlights at each verse, that were sent without
 * success. The service may have stored any of them, with only the response lost.
 */
const sentCreates = new Map<AnnotationId, Annotation[]>()

/**
 * Sends a write after one that failed. The failed one may have been stored, so this looks for the record
 * first, also in the versions that were sent before.
 */
const sendAfterFailure =
  <Kind extends AnnotationKind>(
    kind: Kind,
    change: Change,
    record: AnnotationOf<Kind>,
    sent: Annotation[],
  ): AppThunk<Promise<Written>> =>
  async (dispatch) => {
    const found = await dispatch(findStored(kind, record, sent))
    if (!found.ok) return found

    const { CREATE, UPDATE, DELETE } = senders[kind]
    const stored = found.result
    if (change === 'DELETE')
      return stored ? dispatch(DELETE(stored)) : { ok: true, result: undefined }
    sent.push(record)
    if (!stored) return dispatch(CREATE(record))
    const result = { ...stored, ...record, id: stored.id }
    const outcome = await dispatch(UPDATE(result))
    return outcome.ok ? { ok: true, result } : outcome
  }

/**
 * Screens save annotations with this. The change shows at once, and is undone if it fails. A new
 * record has a temporary id, with which it can be changed or deleted before it is stored.
 */
export const writeAnnotation =
  <Kind extends AnnotationKind>(
    kind: Kind,
    change: Change,
    given: AnnotationOf<Kind>,
  ): AppThunk<Promise<Outcome>> =>
  async (dispatch, getState) => {
    const userId = getUserId(getState())
    const record = { ...given, id: getStoredId(getState(), given.id) }
    const { id, bibleId, bookId, chapter } = record
    const verseKey = [userId, kind, bibleId, bookId, chapter, firstVerseOf(record)].join()
    const key = createTempId()
    // A press makes a new highlight each time, while an editor saves the same note again.
    const sentKey = kind === 'notes' ? id : verseKey

    async function send(previous: Written | undefined): Promise<Written> {
      if (getUserId(getState()) !== userId) return { ok: false, error: { message: SIGNED_OUT } }
      // The write before this one may have created the record.
      const createdId = getStoredId(getState(), id)
      const sent = sentCreates.get(sentKey) ?? []
      sentCreates.set(sentKey, sent)
      const isQueued = getState().queue.actions.some((call) => call.filterValue === createdId)
      const isNew = checkTempId(createdId) && !isQueued
      if (isNew && (change !== 'CREATE' || previous?.ok === false || sent.length > 0)) {
        return dispatch(sendAfterFailure(kind, change, record, sent))
      }
      // After a save that failed late, two editors may be open for one new note.
      const step = change === 'CREATE' && !isNew ? 'UPDATE' : change
      if (step === 'CREATE') sent.push(record)
      const outcome = await dispatch(senders[kind][step]({ ...record, id: createdId }))
      // Another device has deleted what was edited here, so it is created again.
      const isGone = step === 'UPDATE' && !outcome.ok && outcome.error.code === 404
      return isGone ? dispatch(sendAfterFailure(kind, change, record, sent)) : outcome
    }

    async function sendAfter(previous: Promise<Written> | undefined) {
      const outcome = await send(await previous)
      if (outcome.ok) sentCreates.delete(sentKey)
      const createdId = outcome.ok && outcome.result ? outcome.result.id : id
      dispatch(action('ANNOTATION_WRITE_END', { key, id, createdId }))
      return outcome
    }

    // The offline queue has to store a deletion before the app ends. After it, a change to the record that is
    // still being sent would create it again.
    const isChanging = getState().annotationSync.pending.some(
      (other) => other.change !== 'DELETE' && isSameId(other.record.id, id),
    )
    const mustWait = change !== 'DELETE' || isChanging || !mustQueue(getState())

    dispatch(action('ANNOTATION_WRITE_START', { key, kind, change, record }))
    const write = sendAfter(mustWait ? lastWrites.get(verseKey) : undefined)
    if (mustWait) lastWrites.set(verseKey, write)
    writesUnderWay.add(write)
    const outcome = await write
    writesUnderWay.delete(write)
    if (outcome.ok && lastWrites.get(verseKey) === write) lastWrites.delete(verseKey)
    return outcome
  }
