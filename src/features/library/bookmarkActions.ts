import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { WireBookmark } from '@/core/records/annotation'
import { createTempId } from '@/core/temporaryIds'
import { createThunk } from '@/core/thunkUtils'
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

type BookmarkDraft = FromSelection<Omit<WireBookmark, 'verse'>> & {
  verseStart: number
  verseEnd: number
}

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    createBookmark: BookmarkDraft
    updateBookmark: WireBookmark
    deleteBookmark: WireBookmark
  }
}

const loadBookmarks = createThunk({
  async onStart(retrievalType: DataRetrievalTypes, context) {
    const page = getPage(retrievalType, context.getState().bookmarks.state.meta)
    const { data, meta } = await askForUser(context, (userId) =>
      context.api.bookmarksGet(userId, { page }),
    )
    return { bookmarks: data, meta: meta.pagination }
  },
  actions: [
    (type) => action(`BOOKMARKS${pageInfix[type]}_START`),
    (page, type) => action(`BOOKMARKS${pageInfix[type]}_SUCCESS`, page),
    (error) => action('BOOKMARKS_FAILED', { error }),
  ],
})

export const getBookmarks = (retrievalType: DataRetrievalTypes = DataRetrievalTypes.INITIAL_PAGE) =>
  loadBookmarks(retrievalType)

export const createBookmark = createThunk({
  async onStart(draft: BookmarkDraft, context): Promise<WireBookmark> {
    const { chapterStart: chapter, verseStart, verseEnd, ...fields } = draft
    const bookmark = { ...fields, chapter, verse: verseStart }
    if (mustQueue(context.getState())) {
      const id = createTempId()
      context.dispatch(
        addActionToQueue({ action: 'createBookmark', args: [draft], filterValue: id }),
      )
      return { ...bookmark, id }
    }
    const { data } = await askForUser(context, (userId) =>
      context.api.bookmarkCreate(userId, { ...bookmark, verseStart, verseEnd, userId }),
    )
    return { ...bookmark, id: Number(data.id) }
  },
  actions: [
    () => action('BOOKMARK_CREATE_START'),
    (bookmark) => action('BOOKMARK_CREATE_SUCCESS', { ...placeOf(bookmark), bookmark }),
    (error) => action('BOOKMARK_CREATE_FAILED', { error }),
  ],
  onSuccess: announceChange('Bookmarks'),
})

export const updateBookmark = createThunk({
  onStart: (bookmark: WireBookmark, context) =>
    sendOrQueue(context, (userId) => context.api.bookmarkUpdate(userId, bookmark), {
      action: 'updateBookmark',
      args: [bookmark],
      filterValue: bookmark.id,
      swapAction: 'createBookmark',
    }),
  actions: [
    ({ id }) => action('BOOKMARK_UPDATE_START', { id }),
    (_, bookmark) => action('BOOKMARK_UPDATE_SUCCESS', { id: bookmark.id, bookmark }),
    (error, { id }) => action('BOOKMARK_UPDATE_FAILED', { id, error }),
  ],
  onSuccess: announceChange('Bookmarks'),
})

export const deleteBookmark = createThunk({
  onStart: (bookmark: WireBookmark, context) =>
    sendOrQueue(context, (userId) => context.api.bookmarkDelete(userId, bookmark.id), {
      action: 'deleteBookmark',
      args: [bookmark],
      filterValue: bookmark.id,
      filterActions: ['createBookmark', 'updateBookmark'],
    }),
  actions: [
    ({ id }) => action('BOOKMARK_DELETE_START', { id }),
    (_, bookmark) => action('BOOKMARK_DELETE_SUCCESS', { ...placeOf(bookmark), bookmark }),
    (error, { id }) => action('BOOKMARK_DELETE_FAILED', { id, error }),
  ],
  onSuccess: announceChange('Bookmarks'),
})
