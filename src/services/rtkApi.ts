import type { AnnotationId, WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'

import { path } from './urls'
import {
  annotationQueries,
  listTag,
  type Kind,
  type NoteArgs,
  type User,
} from './annotationQueries'
import type { CreatedBookmark, CreatedHighlight, NewAnnotation } from './api/annotationFunctions'
import {
  optimisticDeleteHandler,
  optimisticUpdateHandler,
  showChangedNote,
} from './optimisticUpdates'
import type { DataResponse } from './requests'
import { whenStored } from './storedIds'

/** Sent as query parameters, in the caller's order. */
export type NewBookmark = Omit<NewAnnotation<WireBookmark>, 'verse'> & { verseStart: number }
export type NewHighlight = Omit<NewAnnotation<WireHighlight>, 'audioFilesets'>

const deletion = (kind: Kind, userId: number, id: AnnotationId) => ({
  method: 'DELETE' as const,
  path: path`users/${userId}/${kind}/${id}`,
})

/** The user's annotations. A write shows in its chapter's list at once. */
export const rtkApi = annotationQueries.injectEndpoints({
  endpoints: (build) => ({
    addHighlight: build.mutation<CreatedHighlight, User & { highlight: NewHighlight }>({
      query: ({ userId, highlight }) => ({
        method: 'POST',
        path: path`users/${userId}/highlights`,
        schema: 'createdHighlight',
        params: highlight,
      }),
      transformResponse: ({ data }: DataResponse<CreatedHighlight>) => data,
      onQueryStarted: ({ userId, highlight }, mutation) =>
        optimisticUpdateHandler('highlights', { ...highlight, userId }, mutation),
      invalidatesTags: listTag('highlights'),
    }),

    deleteHighlight: build.mutation<
      unknown,
      User & Partial<ChapterPlace> & { highlightId: AnnotationId }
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
        schema: 'created',
        params: bookmark,
      }),
      transformResponse: ({ data }: DataResponse<CreatedBookmark>) => data,
      onQueryStarted: ({ userId, bookmark }, mutation) =>
        optimisticUpdateHandler('bookmarks', { ...bookmark, userId }, mutation),
      invalidatesTags: listTag('bookmarks'),
    }),

    deleteBookmark: build.mutation<
      unknown,
      User & Partial<ChapterPlace> & { bookmarkId: AnnotationId }
    >({
      query: ({ userId, bookmarkId }) => deletion('bookmarks', userId, bookmarkId),
      onQueryStarted: (args, mutation) =>
        optimisticDeleteHandler('bookmarks', args, args.bookmarkId, mutation),
      invalidatesTags: listTag('bookmarks'),
    }),

    // A note is private and URLs end up in server logs, so it is sent in the body.
    addNote: build.mutation<WireNote, User & { note: NewAnnotation<WireNote> }>({
      query: ({ userId, note }) => ({
        method: 'POST',
        path: path`users/${userId}/notes`,
        schema: 'createdNote',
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
      onQueryStarted: ({ noteId, note }, mutation) => showChangedNote(noteId, note, mutation),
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
