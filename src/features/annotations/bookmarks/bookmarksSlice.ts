import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import { finishLoad, initialItemState } from '@/core/loadState'
import type {
  AnnotationId,
  AnnotationPlace,
  Bookmark,
  WireBookmark,
} from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import * as lists from '../annotationLists'
import { temporaryRecordsTable } from '../temporaryRecordsTable'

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

export const bookmarksReducer = processReducers(initialState, [
  createReducer<BookmarksState>({
    BOOKMARKS_START: lists.startList,
    BOOKMARKS_SUCCESS(slice, { bookmarks }) {
      slice.bookmarks = bookmarks.map(initialItemState)
      finishLoad(slice.state)
    },
    BOOKMARKS_FAILED: lists.failList,

    BOOKMARK_CREATE_SUCCESS(slice, { bookmark }) {
      slice.bookmarks = lists.withRecord(slice.bookmarks, initialItemState(bookmark))
      slice.offlineBookmarks = lists.withRecord(slice.offlineBookmarks, bookmark)
    },

    BOOKMARK_UPDATE_START: ({ bookmarks }, { id }) =>
      lists.setItemState(bookmarks, id, { updating: true, error: false }),
    BOOKMARK_UPDATE_SUCCESS(slice, { bookmark }) {
      lists.updateItem(slice.bookmarks, bookmark)
      lists.updateInCopy(slice.offlineBookmarks, bookmark)
    },
    BOOKMARK_UPDATE_FAILED: ({ bookmarks }, { id, error }) =>
      lists.setItemState(bookmarks, id, { updating: false, error }),

    BOOKMARK_DELETE_START: ({ bookmarks }, { id }) =>
      lists.setItemState(bookmarks, id, { deleting: true, error: false }),
    BOOKMARK_DELETE_SUCCESS(slice, { id }) {
      slice.bookmarks = slice.bookmarks.filter((entry) => entry.id !== id)
      slice.offlineBookmarks = slice.offlineBookmarks.filter((entry) => entry.id !== id)
    },
    BOOKMARK_DELETE_FAILED: ({ bookmarks }, { id, error }) =>
      lists.setItemState(bookmarks, id, { deleting: false, tempDeleted: false, error }),

    OFFLINE_BOOKMARKS_SAVE(slice, { bookmarks, place }) {
      slice.offlineBookmarks = lists.replaceInCopy(slice.offlineBookmarks, bookmarks, place)
      if (!place) slice.hasWholeCopy = true
    },
  }),
  temporaryRecordsTable('bookmarks'),
  temporaryRecordsTable('offlineBookmarks'),
])
