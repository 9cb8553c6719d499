import type {
  AnnotationId,
  HighlightColor,
  WireBookmark,
  WireHighlight,
  WireNote,
} from '@/core/records/annotation'

import { path } from '../urls'
import {
  requestAsUser,
  type ApiListResponse,
  type DataResponse,
  type GetApiToken,
} from '../requests'

/** An annotation that the service has yet to give an id. */
export type NewAnnotation<Annotation> = Omit<Annotation, 'id'>

export type CreatedBookmark = { id: number }
export type CreatedHighlight = { id: number; hlxData: WireHighlight | WireHighlight[] }

const newestFirst = { sortBy: 'updated_at', sortDir: 'desc' }

export function annotationFunctions(getApiToken: GetApiToken) {
  const send = requestAsUser(getApiToken)

  return {
    notesGet: (userId: number, params: { page: number }) =>
      send<ApiListResponse<WireNote>>({
        path: path`users/${userId}/notes`,
        params: { ...newestFirst, ...params },
      }),

    noteGet: (userId: number, id: AnnotationId) =>
      send<WireNote>({ path: path`users/${userId}/notes/${id}` }),

    noteCreate: (userId: number, note: NewAnnotation<WireNote>) =>
      send<DataResponse<WireNote>>({
        method: 'POST',
        path: path`users/${userId}/notes`,
        body: note,
      }),

    noteUpdate: (userId: number, { id, notes }: Pick<WireNote, 'id' | 'notes'>) =>
      send({ method: 'PUT', path: path`users/${userId}/notes/${id}`, body: { notes } }),

    noteDelete: (userId: number, id: AnnotationId) =>
      send({ method: 'DELETE', path: path`users/${userId}/notes/${id}` }),

    bookmarksGet: (userId: number, params: { page: number }) =>
      send<ApiListResponse<WireBookmark>>({
        path: path`users/${userId}/bookmarks`,
        params: { ...newestFirst, ...params },
      }),

    bookmarkCreate: (userId: number, bookmark: NewAnnotation<WireBookmark>) =>
      send<DataResponse<CreatedBookmark>>({
        method: 'POST',
        path: path`users/${userId}/bookmarks`,
        body: bookmark,
      }),

    bookmarkUpdate: (userId: number, bookmark: WireBookmark) =>
      send({ method: 'PUT', path: path`users/${userId}/bookmarks/${bookmark.id}`, body: bookmark }),

    bookmarkDelete: (userId: number, id: AnnotationId) =>
      send({ method: 'DELETE', path: path`users/${userId}/bookmarks/${id}` }),

    /** `color` is a list of colours joined by ",". */
    highlightsGet: (userId: number, params: { page: number; query?: string; color?: string }) =>
      send<ApiListResponse<WireHighlight>>({
        path: path`users/${userId}/highlights`,
        params: { preferColor: 'hex', sortBy: 'id', sortDir: 'desc', ...params },
      }),

    highlightCreate: (userId: number, highlight: NewAnnotation<WireHighlight>) =>
      send<DataResponse<CreatedHighlight>>({
        method: 'POST',
        path: path`users/${userId}/highlights`,
        body: { ...highlight, userId },
      }),

    highlightUpdate: (userId: number, highlight: WireHighlight) =>
      send({
        method: 'PUT',
        path: path`users/${userId}/highlights/${highlight.id}`,
        body: highlight,
      }),

    highlightDelete: (userId: number, id: AnnotationId) =>
      send({ method: 'DELETE', path: path`users/${userId}/highlights/${id}` }),

    highlightColors: () => send<HighlightColor[]>({ path: 'users/highlights/colors' }),
  }
}
