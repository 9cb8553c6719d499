import { createApi } from '@reduxjs/toolkit/query/react'

import { MAX_CHAPTER_VERSES, SIX_HOURS_IN_SECONDS } from '@/core/constants'
import type { AnnotationId, WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'

import { path, type Query } from './urls'
import type { ApiListResponse } from './requests'
import { serviceBaseQuery } from './serviceBaseQuery'

export type Kind = 'highlights' | 'bookmarks' | 'notes'
export type User = { userId: number }
type Page = { page?: number; limit?: number; color?: string; searchText?: string }
type ListArgs = User & (ChapterPlace | Page)
export type NoteArgs = User & { noteId: AnnotationId }

export const lists = {
  highlights: { endpoint: 'getHighlights', tag: 'Highlights' },
  bookmarks: { endpoint: 'getBookmarks', tag: 'Bookmarks' },
  notes: { endpoint: 'getNotes', tag: 'Notes' },
} as const

export const listTag = (kind: Kind) => [{ type: lists[kind].tag, id: 'LIST' }]

function listQuery(kind: Kind, args: ListArgs): Query {
  if ('chapter' in args) {
    const { bibleId, bookId, chapter } = args
    return { bibleId, bookId, chapter, page: 1, limit: MAX_CHAPTER_VERSES }
  }
  const { page = 1, limit = MAX_CHAPTER_VERSES, color, searchText } = args
  return kind === 'highlights' ? { page, limit, color, searchText } : { page, limit }
}

const list = (kind: Kind, keepUnusedDataFor: number) => ({
  query: (args: ListArgs) => ({
    path: path`users/${args.userId}/${kind}`,
    schema: kind,
    params: listQuery(kind, args),
  }),
  providesTags: listTag(kind),
  keepUnusedDataFor,
})

/** The reading half of `rtkApi`, which adds the writes to it and is what the app uses. */
export const annotationQueries = createApi({
  reducerPath: 'rtkApi',
  baseQuery: serviceBaseQuery({ lumoras: true }),
  tagTypes: ['Highlights', 'Notes', 'Bookmarks'],
  endpoints: (build) => ({
    getHighlights: build.query<ApiListResponse<WireHighlight>, ListArgs>(list('highlights', 0)),
    getBookmarks: build.query<ApiListResponse<WireBookmark>, ListArgs>(list('bookmarks', 0)),
    getNotes: build.query<ApiListResponse<WireNote>, ListArgs>(list('notes', SIX_HOURS_IN_SECONDS)),

    getNote: build.query<WireNote, NoteArgs>({
      query: ({ userId, noteId }) => ({
        path: path`users/${userId}/notes/${noteId}`,
        schema: 'note',
      }),
      providesTags: listTag('notes'),
    }),
  }),
})
