/*
 * Defines how a bookmark is created, updated and deleted, as settings for the shared thunk makers.
 * Each operation supplies a call to the service and the success action that carries the resulting
 * record to the reducers.
 */
import { action } from '@/core/actions'
import type { WireBookmark } from '@/core/records/annotation'

import { placeOf } from '../annotationRecords'
import { type FromSelection, makeChangeThunk, makeCreateThunk } from '../makeAnnotationThunks'

type BookmarkDraft = FromSelection<Omit<WireBookmark, 'verse'>> & {
  verseStart: number
  verseEnd: number
}

/**
 * A queued create holds the draft, which has no id yet; updates and deletions hold the full
 * record.
 */
declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    createBookmark: BookmarkDraft
    updateBookmark: WireBookmark
    deleteBookmark: WireBookmark
  }
}

/**
 * Keeps only the start of a selection: chapterStart 1 with verses 7 to 9 becomes chapter 1, verse
 * 7.
 */
const toBookmark = ({ chapterStart, verseStart, verseEnd, ...fields }: BookmarkDraft) => ({
  ...fields,
  chapter: chapterStart,
  verse: verseStart,
})

export const createBookmark = makeCreateThunk<BookmarkDraft, WireBookmark>('Bookmark', {
  async send(api, userId, draft, options) {
    const bookmark = toBookmark(draft)
    // The request carries both forms of the place, the draft's verse range and the bookmark's
    // single verse.
    const { data } = await api.bookmarkCreate(userId, { ...draft, ...bookmark, userId }, options)
    // Only the id is taken from the response; the other fields are those that were sent.
    return { ...bookmark, id: data.id }
  },
  // Builds the same record as send does, but with an id supplied by the caller.
  toRecord: (draft, id) => ({ ...toBookmark(draft), id }),
  succeeded: (bookmark) => action('BOOKMARK_CREATE_SUCCESS', { ...placeOf(bookmark), bookmark }),
})

export const updateBookmark = makeChangeThunk<WireBookmark>('Bookmark', 'UPDATE', {
  send: (api, userId, bookmark) => api.bookmarkUpdate(userId, bookmark),
  succeeded: (bookmark) => action('BOOKMARK_UPDATE_SUCCESS', { id: bookmark.id, bookmark }),
})

export const deleteBookmark = makeChangeThunk<WireBookmark>('Bookmark', 'DELETE', {
  send: (api, userId, { id }) => api.bookmarkDelete(userId, id),
  succeeded: (bookmark) => action('BOOKMARK_DELETE_SUCCESS', { ...placeOf(bookmark), bookmark }),
})
