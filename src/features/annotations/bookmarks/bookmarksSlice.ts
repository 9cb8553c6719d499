/*
 * Keeps the user's offline copy of bookmarks in step with confirmed changes and saved lists.
 * Action payloads are declared here and passed on to the shared copy handlers, which do the actual
 * work on the slice. The start and failure actions are declared but leave this state as it is.
 */
import type { Failure } from '@/core/failure'
import type { AnnotationId, AnnotationPlace, WireBookmark } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { createCopyHandlers } from '../offlineCopyHandlers'

declare module '@/core/actions' {
  interface ActionPayloads {
    /**
     * Neither this nor the failure payload has an id, unlike those of updates and deletions,
     * because a bookmark being created has none from the service yet.
     */
    BOOKMARK_CREATE_START: undefined
    BOOKMARK_CREATE_SUCCESS: AnnotationPlace & { bookmark: WireBookmark }
    BOOKMARK_CREATE_FAILED: { error: Failure }
    BOOKMARK_UPDATE_START: { id: AnnotationId }
    BOOKMARK_UPDATE_SUCCESS: { id: AnnotationId; bookmark: WireBookmark }
    BOOKMARK_UPDATE_FAILED: { id: AnnotationId; error: Failure }
    BOOKMARK_DELETE_START: { id: AnnotationId }
    BOOKMARK_DELETE_SUCCESS: AnnotationPlace & { bookmark: WireBookmark }
    BOOKMARK_DELETE_FAILED: { id: AnnotationId; error: Failure }
    /** Saves the whole offline copy or, with `place`, that chapter's part of it. */
    OFFLINE_BOOKMARKS_SAVE: { bookmarks: WireBookmark[]; place?: ChapterPlace }
  }
}

export interface BookmarksState {
  /** All of the user's bookmarks. */
  offlineBookmarks: WireBookmark[]
  /** Until the copy is complete, it has only the chapters that were opened. */
  hasWholeCopy?: boolean
}

/**
 * hasWholeCopy is absent at first, which counts as an incomplete copy.
 */
export const initialState: BookmarksState = { offlineBookmarks: [] }

/**
 * The name must be the state field that holds the copy, because the handlers find the list by it.
 */
const copy = createCopyHandlers('offlineBookmarks')

export const bookmarksReducer = processReducers(initialState, [
  createReducer<BookmarksState>({
    // The handler takes the record itself, so it is unwrapped from the payload. Removal gets the
    // payload directly, as that has the id at its top level.
    BOOKMARK_CREATE_SUCCESS: (slice, { bookmark }) => copy.add(slice, bookmark),
    BOOKMARK_UPDATE_SUCCESS: (slice, { bookmark }) => copy.update(slice, bookmark),
    BOOKMARK_DELETE_SUCCESS: copy.remove,

    OFFLINE_BOOKMARKS_SAVE: (slice, { bookmarks, place }) => copy.save(slice, bookmarks, place),

    QUEUED_ACTION_DONE: copy.dropReplayed,
    EXECUTE_QUEUE_SUCCESS: copy.dropTemporary,
  }),
])
