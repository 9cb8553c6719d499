import { current, type ThunkDispatch, type UnknownAction } from '@reduxjs/toolkit'
import { createApi, type EndpointDefinitions, type RootState } from '@reduxjs/toolkit/query/react'

import { MAX_CHAPTER_VERSES, SIX_HOURS_IN_SECONDS } from '@/core/constants'
import type {
  AnnotationId,
  WireAnnotation,
  WireBookmark,
  WireHighlight,
  WireNote,
} from '@/core/records/annotation'
import { createTempId } from '@/core/temporaryIds'

import { path, type Query } from './addresses'
import type { CreatedBookmark, CreatedHighlight, NewAnnotation } from './api/annotationFunctions'
import type { ApiListResponse, DataResponse } from './requests'
import { serviceBaseQuery } from './serviceBaseQuery'
import { expectStoredId, whenStored } from './storedIds'

type Kind = 'highlights' | 'bookmarks' | 'notes'
type User = { userId: number }
type Chapter = { bibleId: string; bookId: string; chapterId: number }
type Page = { page?: number; limit?: number; color?: string; searchText?: string }
type ListArgs = User & (Chapter | Page)
type NoteArgs = User & { noteId: AnnotationId }

/** Sent as query values, in the caller's order. */
export type NewBookmark = Omit<NewAnnotation<WireBookmark>, 'verse'> & { verseStart: number }
export type NewHighlight = Omit<NewAnnotation<WireHighlight>, 'audioFilesets'>

const lists = {
  highlights: { endpoint: 'getHighlights', tag: 'Highlights' },
  bookmarks: { endpoint: 'getBookmarks', tag: 'Bookmarks' },
  notes: { endpoint: 'getNotes', tag: 'Notes' },
} as const

const listTag = (kind: Kind) => [{ type: lists[kind].tag, id: 'LIST' }]

function listQuery(kind: Kind, args: ListArgs): Query {
  if ('chapterId' in args) {
    const { bibleId, bookId, chapterId } = args
    return { bibleId, bookId, chapter: chapterId, page: 1, limit: MAX_CHAPTER_VERSES }
  }
  const { page = 1, limit = MAX_CHAPTER_VERSES, color, searchText } = args
  return kind === 'highlights' ? { page, limit, color, searchText } : { page, limit }
}

const list = (kind: Kind, keepUnusedDataFor: number) => ({
  query: (args: ListArgs) => ({
    path: path`users/${args.userId}/${kind}`,
    params: listQuery(kind, args),
  }),
  providesTags: listTag(kind),
  keepUnusedDataFor,
})

const deletion = (kind: Kind, userId: number, id: AnnotationId) => ({
  method: 'DELETE' as const,
  path: path`users/${userId}/${kind}/${id}`,
})

type CacheState = RootState<EndpointDefinitions, string, 'rtkApi'>

type Mutation<Answer = unknown> = {
  dispatch: ThunkDispatch<CacheState, unknown, UnknownAction>
  queryFulfilled: Promise<{ data: Answer }>
}

function changeChapterList(
  kind: Kind,
  chapter: User & Chapter,
  { dispatch }: Mutation,
  change: (records: WireAnnotation[]) => WireAnnotation[],
) {
  const patch = rtkApi.util.updateQueryData(lists[kind].endpoint, chapter, (answer) => {
    Object.assign(answer, { data: change(answer.data) })
  })
  dispatch(patch)
}

// A failed write is taken back by hand: where the service is gone, asking it again changes nothing.

async function optimisticUpdateHandler(
  kind: Kind,
  record: User & NewAnnotation<WireAnnotation> & { verseStart: number },
  mutation: Mutation<{ id: AnnotationId }>,
): Promise<void> {
  const { userId, bibleId, bookId, chapter: chapterId } = record
  const chapter = { userId, bibleId, bookId, chapterId }
  const added = { id: createTempId(), ...record, verse: record.verseStart }
  changeChapterList(kind, chapter, mutation, (records) => [...records, added])
  const answer = mutation.queryFulfilled.then(
    ({ data }) => Number(data.id),
    () => undefined,
  )
  expectStoredId(added.id, answer)
  const id = await answer
  changeChapterList(kind, chapter, mutation, (records) =>
    id === undefined
      ? records.filter((entry) => entry.id !== added.id)
      : records.map((entry) => (entry.id === added.id ? { ...added, id } : entry)),
  )
}

async function optimisticDeleteHandler(
  kind: Kind,
  { userId, bibleId, bookId, chapterId }: User & Partial<Chapter>,
  idToDelete: AnnotationId,
  mutation: Mutation,
): Promise<void> {
  if (!bibleId || !bookId || !chapterId) return
  const chapter = { userId, bibleId, bookId, chapterId }
  const others = (records: WireAnnotation[]) => records.filter(({ id }) => id !== idToDelete)
  let removed: WireAnnotation[] = []
  changeChapterList(kind, chapter, mutation, (records) => {
    removed = current(records).filter(({ id }) => id === idToDelete)
    return others(records)
  })
  await mutation.queryFulfilled.catch(() =>
    changeChapterList(kind, chapter, mutation, (records) => [...others(records), ...removed]),
  )
}

/** The user's annotations. A write shows in its chapter's list at once. */
export const rtkApi = createApi({
  reducerPath: 'rtkApi',
  baseQuery: serviceBaseQuery({ lumoras: true }),
  tagTypes: ['Highlights', 'Notes', 'Bookmarks'],
  endpoints: (build) => ({
    getHighlights: build.query<ApiListResponse<WireHighlight>, ListArgs>(list('highlights', 0)),
    getBookmarks: build.query<ApiListResponse<WireBookmark>, ListArgs>(list('bookmarks', 0)),
    getNotes: build.query<ApiListResponse<WireNote>, ListArgs>(list('notes', SIX_HOURS_IN_SECONDS)),

    getNote: build.query<WireNote, NoteArgs>({
      query: ({ userId, noteId }) => ({ path: path`users/${userId}/notes/${noteId}` }),
      providesTags: listTag('notes'),
    }),

    addHighlight: build.mutation<CreatedHighlight, User & { highlight: NewHighlight }>({
      query: ({ userId, highlight }) => ({
        method: 'POST',
        path: path`users/${userId}/highlights`,
        params: highlight,
      }),
      transformResponse: ({ data }: DataResponse<CreatedHighlight>) => data,
      onQueryStarted: ({ userId, highlight }, mutation) =>
        optimisticUpdateHandler('highlights', { ...highlight, userId }, mutation),
      invalidatesTags: listTag('highlights'),
    }),

    deleteHighlight: build.mutation<
      unknown,
      User & Partial<Chapter> & { highlightId: AnnotationId }
    >({
      query: ({ userId, highlightId }) => deletion('highlights', userId, highlightId),
      onQueryStarted: (args, mutation) =>
        optimisticDeleteHandler('highlights', args, args.highlightId, mutation),
      invalidatesTags: listTag('highlights'),
    }),

    addBookmark: build.mutation<CreatedBookmark, User & { bookmark: NewBookmark }>({
      query: ({ userId, bookmark }) => ({
        method: 'POST',
        path: path`users/${userId}/bookmarks`,
        params: bookmark,
      }),
      transformResponse: ({ data }: DataResponse<CreatedBookmark>) => data,
      onQueryStarted: ({ userId, bookmark }, mutation) =>
        optimisticUpdateHandler('bookmarks', { ...bookmark, userId }, mutation),
      invalidatesTags: listTag('bookmarks'),
    }),

    deleteBookmark: build.mutation<unknown, User & Partial<Chapter> & { bookmarkId: AnnotationId }>(
      {
        query: ({ userId, bookmarkId }) => deletion('bookmarks', userId, bookmarkId),
        onQueryStarted: (args, mutation) =>
          optimisticDeleteHandler('bookmarks', args, args.bookmarkId, mutation),
        invalidatesTags: listTag('bookmarks'),
      },
    ),

    // A note is private, and addresses end up in the logs of servers: it travels in the body.
    addNote: build.mutation<WireNote, User & { note: NewAnnotation<WireNote> }>({
      query: ({ userId, note }) => ({
        method: 'POST',
        path: path`users/${userId}/notes`,
        body: note,
      }),
      transformResponse: ({ data }: DataResponse<WireNote>) => data,
      onQueryStarted: ({ userId, note }, mutation) =>
        optimisticUpdateHandler('notes', { ...note, userId }, mutation),
      invalidatesTags: listTag('notes'),
    }),

    updateNote: build.mutation<unknown, NoteArgs & { note: string }>({
      async queryFn({ userId, noteId, note }, _api, _options, send) {
        const id = await whenStored(noteId)
        if (id === undefined) return { error: { status: 404, data: 'The note was never stored' } }
        return send({
          method: 'PUT',
          path: path`users/${userId}/notes/${id}`,
          body: { notes: note },
        })
      },
      // The lists are asked for again, but an editor opened meanwhile must not get the old text.
      async onQueryStarted(
        { noteId, note },
        { dispatch, getState, queryFulfilled },
      ): Promise<void> {
        if (!(await queryFulfilled.catch(() => undefined))) return
        const id = await whenStored(noteId)
        for (const args of rtkApi.util.selectCachedArgsForQuery(getState(), 'getNotes')) {
          const patch = rtkApi.util.updateQueryData('getNotes', args, ({ data }) => {
            const changed = data.find((entry) => entry.id === id)
            if (changed) changed.notes = note
          })
          dispatch(patch)
        }
      },
      invalidatesTags: listTag('notes'),
    }),

    deleteNote: build.mutation<unknown, NoteArgs>({
      query: ({ userId, noteId }) => deletion('notes', userId, noteId),
      invalidatesTags: listTag('notes'),
    }),
  }),
})

export const {
  useGetHighlightsQuery,
  useAddHighlightMutation,
  useDeleteHighlightMutation,
  useGetBookmarksQuery,
  useAddBookmarkMutation,
  useDeleteBookmarkMutation,
  useGetNotesQuery,
  useGetNoteQuery,
  useAddNoteMutation,
  useUpdateNoteMutation,
  useDeleteNoteMutation,
} = rtkApi
