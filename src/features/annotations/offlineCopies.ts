import { action, type Action } from '@/core/actions'
import { ANNOTATIONS_PER_PAGE, MAX_CHAPTER_VERSES } from '@/core/constants'
import { toFailure } from '@/core/failure'
import type { AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import type { AppThunk, Outcome } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'
import { getUser, requireUserId } from '@/store/shared/selectors'

import { isInChapter, uniqueById } from './annotationRecords'
import { getWritesSince } from './annotationSyncSlice'
import { getPendingWrites } from './pendingWrites'
import { withWrites } from './withWrites'

interface Copy<Entry> {
  select: (state: RootState) => Entry[]
  save: (records: Entry[], place?: ChapterPlace) => Action
}

const copies: { [Kind in AnnotationKind]: Copy<AnnotationOf<Kind>> } = {
  bookmarks: {
    select: (state) => state.bookmarks.offlineBookmarks,
    save: (bookmarks, place) => action('OFFLINE_BOOKMARKS_SAVE', { bookmarks, place }),
  },
  highlights: {
    select: (state) => state.highlights.offlineHighlights,
    save: (highlights, place) => action('OFFLINE_HIGHLIGHTS_SAVE', { highlights, place }),
  },
  notes: {
    select: (state) => state.notes.offlineNotes,
    save: (notes, place) => action('OFFLINE_NOTES_SAVE', { notes, place }),
  },
}

export const getOfflineCopy = <Kind extends AnnotationKind>(state: RootState, kind: Kind) =>
  copies[kind].select(state)

/** Fetches one chapter's part of the offline copy. */
export const loadChapterList =
  <Kind extends AnnotationKind>(
    kind: Kind,
    { bibleId, bookId, chapter }: ChapterPlace,
  ): AppThunk<Promise<Outcome<AnnotationOf<Kind>[]>>> =>
  async (dispatch, getState, api) => {
    const place = { bibleId, bookId, chapter }
    const start = Date.now()
    try {
      const params = { ...place, page: 1, limit: MAX_CHAPTER_VERSES }
      const { data } = await api.annotationsGet(kind, requireUserId(getState()), params)
      const writes = getWritesSince(getState().annotationSync.finished, start)
      const result = withWrites(kind, data, writes).filter((entry) => isInChapter(entry, place))
      dispatch(copies[kind].save(result, place))
      return { ok: true, result }
    } catch (thrown) {
      return { ok: false, error: toFailure(thrown) }
    }
  }

const fetchOfflineCopy =
  <Kind extends AnnotationKind>(kind: Kind): AppThunk<Promise<void>> =>
  async (dispatch, getState, api) => {
    const start = Date.now()
    const records: AnnotationOf<Kind>[] = []
    try {
      const userId = requireUserId(getState())
      for (let page = 1, lastPage = 1; page <= lastPage; page++) {
        const params = { page, limit: ANNOTATIONS_PER_PAGE }
        const { data, meta } = await api.annotationsGet(kind, userId, params)
        records.push(...data)
        if (data.length > 0) lastPage = meta.pagination.totalPages ?? page + 1
      }
    } catch {
      // No screen waits for this. The old copy stays, and is fetched again when the connection
      // returns.
      return
    }

    const writes = getWritesSince(getState().annotationSync.finished, start)
    // A deletion shifts the following records up, so one at the edge of a page may have been
    // skipped.
    const hasShifted = writes.some((write) => write.kind === kind && write.change === 'DELETE')
    if (hasShifted) return dispatch(fetchOfflineCopy(kind))
    dispatch(copies[kind].save(withWrites(kind, uniqueById(records), writes)))
  }

const loadsUnderWay = new Map<string, Promise<void>>()

/**
 * Replaces an offline copy once all its pages have arrived. Calls during a load share it: the app
 * and each search ask for the same copies, of up to a hundred pages.
 */
export const loadOfflineCopy =
  (kind: AnnotationKind): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    // A load ends with its session, so the next one needs its own.
    const key = `${kind} ${getUser(getState()).apiToken}`
    const load =
      loadsUnderWay.get(key) ??
      dispatch(fetchOfflineCopy(kind)).finally(() => loadsUnderWay.delete(key))
    loadsUnderWay.set(key, load)
    return load
  }

/** The complete offline copy with the unconfirmed writes; undefined if it cannot be fetched. */
export const getWholeCopy =
  <Kind extends AnnotationKind>(kind: Kind): AppThunk<Promise<AnnotationOf<Kind>[] | undefined>> =>
  async (dispatch, getState) => {
    if (!getState()[kind].hasWholeCopy) await dispatch(loadOfflineCopy(kind))
    const state = getState()
    if (!state[kind].hasWholeCopy) return undefined
    return withWrites(kind, getOfflineCopy(state, kind), getPendingWrites(state))
  }
