import type {
  AnnotationId,
  HighlightColor,
  WireBookmark,
  WireHighlight,
  WireNote,
} from '@/core/records/annotation'

import { path } from '../addresses'
import { askAsUser, type ApiListResponse, type DataResponse, type GetApiToken } from '../requests'

/** An annotation that the service has yet to give an id. */
export type NewAnnotation<Annotation> = Omit<Annotation, 'id'>

export type CreatedBookmark = { id: number }
export type CreatedHighlight = { id: number; hlxData: WireHighlight | WireHighlight[] }

const newestFirst = { sortBy: 'updated_at', sortDir: 'desc' }

export function annotationFunctions(getApiToken: GetApiToken) {
  const ask = askAsUser(getApiToken)

  return {
    notesGet: (userId: number, params: { page: number }) =>
      ask<ApiListResponse<WireNote>>({
        path: path`users/${userId}/notes`,
        params: { ...newestFirst, ...params },
      }),

    noteGet: (userId: number, id: AnnotationId) =>
      ask<WireNote>({ path: path`users/${userId}/notes/${id}` }),

    noteCreate: (userId: number, note: NewAnnotation<WireNote>) =>
      ask<DataResponse<WireNote>>({
        method: 'POST',
        path: path`users/${userId}/notes`,
        body: note,
      }),

    noteUpdate: (userId: number, { id, notes }: Pick<WireNote, 'id' | 'notes'>) =>
      ask({ method: 'PUT', path: path`users/${userId}/notes/${id}`, body: { notes } }),

    noteDelete: (userId: number, id: AnnotationId) =>
      ask({ method: 'DELETE', path: path`users/${userId}/notes/${id}` }),

    bookmarksGet: (userId: number, params: { page: number }) =>
      ask<ApiListResponse<WireBookmark>>({
        path: path`users/${userId}/bookmarks`,
        params: { ...newestFirst, ...params },
      }),

    bookmarkCreate: (userId: number, bookmark: NewAnnotation<WireBookmark>) =>
      ask<DataResponse<CreatedBookmark>>({
        method: 'POST',
        path: path`users/${userId}/bookmarks`,
        body: bookmark,
      }),

    bookmarkUpdate: (userId: number, bookmark: WireBookmark) =>
      ask({ method: 'PUT', path: path`users/${userId}/bookmarks/${bookmark.id}`, body: bookmark }),

    bookmarkDelete: (userId: number, id: AnnotationId) =>
      ask({ method: 'DELETE', path: path`users/${userId}/bookmarks/${id}` }),

    /** `color` is a list of colours joined by ",". */
    highlightsGet: (userId: number, params: { page: number; query?: string; color?: string }) =>
      ask<ApiListResponse<WireHighlight>>({
        path: path`users/${userId}/highlights`,
        params: { preferColor: 'hex', sortBy: 'id', sortDir: 'desc', ...params },
      }),

    highlightCreate: (userId: number, highlight: NewAnnotation<WireHighlight>) =>
      ask<DataResponse<CreatedHighlight>>({
        method: 'POST',
        path: path`users/${userId}/highlights`,
        body: { ...highlight, userId },
      }),

    highlightUpdate: (userId: number, highlight: WireHighlight) =>
      ask({
        method: 'PUT',
        path: path`users/${userId}/highlights/${highlight.id}`,
        body: highlight,
      }),

    highlightDelete: (userId: number, id: AnnotationId) =>
      ask({ method: 'DELETE', path: path`users/${userId}/highlights/${id}` }),

    highlightColors: () => ask<HighlightColor[]>({ path: 'users/highlights/colors' }),
  }
}
