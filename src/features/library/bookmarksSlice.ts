import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type {
  AnnotationPlace,
  Bookmark,
  DeletionMark,
  WireBookmark,
} from '@/core/records/annotation'
import { processReducers } from '@/core/reducerUtils'

import { temporaryRecordsTable } from './temporaryRecordsTable'

declare module '@/core/actions' {
  interface ActionPayloads {
    BOOKMARK_CREATE_SUCCESS: AnnotationPlace & { bookmark: WireBookmark }
    BOOKMARK_DELETE_SUCCESS: AnnotationPlace & { bookmark: WireBookmark }
  }
}

export interface BookmarksState {
  bookmarks: Bookmark[]
  markedForDeletion: DeletionMark[]
  /** All of the user's bookmarks, for use without a connection. */
  offlineBookmarks: WireBookmark[]
  state: EditableListState
}

export const initialState: BookmarksState = {
  bookmarks: [],
  markedForDeletion: [],
  offlineBookmarks: [],
  state: initialEditableListState(),
}

export const bookmarksReducer = processReducers(initialState, [temporaryRecordsTable('bookmarks')])
