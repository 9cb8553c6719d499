import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import type {
  AnnotationId,
  AnnotationPlace,
  Bookmark,
  WireBookmark,
} from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { createListHandlers } from '../annotationLists'

declare module '@/core/actions' {
  interface ActionPayloads {
    BOOKMARKS_START: undefined
    BOOKMARKS_SUCCESS: { bookmarks: WireBookmark[] }
    BOOKMARKS_FAILED: { error: Failure }
    BOOKMARK_CREATE_START: undefined
    BOOKMARK_CREATE_SUCCESS: AnnotationPlace & { bookmark: WireBookmark }
    BOOKMARK_CREATE_FAILED: { error: Failure }
    BOOKMARK_UPDATE_START: { id: AnnotationId }
    BOOKMARK_UPDATE_SUCCESS: { id: AnnotationId; bookmark: WireBookmark }
    BOOKMARK_UPDATE_FAILED: { id: AnnotationId; error: Failure }
    BOOKMARK_DELETE_START: { id: AnnotationId }
    BOOKMARK_DELETE_SUCCESS: AnnotationPlace & { bookmark: WireBookmark }
    BOOKMARK_DELETE_FAILED: { id: AnnotationId; error: Failure }
    /** The whole offline copy, or with `place` that chapter's part of it. */
    OFFLINE_BOOKMARKS_SAVE: { bookmarks: WireBookmark[]; place?: ChapterPlace }
  }
}

export interface BookmarksState {
  /** The first page, for the library search. */
  bookmarks: Bookmark[]
  /** All of the user's bookmarks, for use without a connection. */
  offlineBookmarks: WireBookmark[]
  /** Until the copy was fetched whole, it has only the chapters that were opened. */
  hasWholeCopy?: boolean
  state: EditableListState
}

export const initialState: BookmarksState = {
  bookmarks: [],
  offlineBookmarks: [],
  state: initialEditableListState(),
}

const lists = createListHandlers('bookmarks', 'offlineBookmarks')

export const bookmarksReducer = processReducers(initialState, [
  createReducer<BookmarksState>({
    BOOKMARKS_START: lists.startLoad,
    BOOKMARKS_SUCCESS: (slice, { bookmarks }) => lists.receive(slice, bookmarks),
    BOOKMARKS_FAILED: lists.failLoad,

    BOOKMARK_CREATE_SUCCESS: (slice, { bookmark }) => lists.add(slice, bookmark),

    BOOKMARK_UPDATE_START: lists.startUpdate,
    BOOKMARK_UPDATE_SUCCESS: (slice, { bookmark }) => lists.update(slice, bookmark),
    BOOKMARK_UPDATE_FAILED: lists.failUpdate,

    BOOKMARK_DELETE_START: lists.startDelete,
    BOOKMARK_DELETE_SUCCESS: lists.remove,
    BOOKMARK_DELETE_FAILED: lists.failDelete,

    OFFLINE_BOOKMARKS_SAVE: (slice, { bookmarks, place }) =>
      lists.saveCopy(slice, bookmarks, place),

    QUEUED_ACTION_DONE: lists.dropReplayed,
    EXECUTE_QUEUE_SUCCESS: lists.dropTemporary,
  }),
])
