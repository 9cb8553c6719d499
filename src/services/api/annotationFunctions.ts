import type {
  AnnotationId,
  AnnotationKind,
  AnnotationOf,
  WireBookmark,
  WireHighlight,
  WireNote,
} from '@/core/records/annotation'

import { path, type Query } from '../urls'
import { requestAsUser, type ApiListResponse, type ApiOptions, type GetApiToken } from '../requests'

/** An annotation that the service has yet to give an id. */
type NewAnnotation<Annotation> = Omit<Annotation, 'id'>

/** The reader sends a bookmark's or highlight's fields in the query. Never a note's: it is private. */
export type CreateOptions = { asQuery?: boolean }

const carrying = (fields: object, { asQuery }: CreateOptions = {}) =>
  asQuery ? { params: fields as Query } : { body: fields }

export function annotationFunctions(getApiToken: GetApiToken, options?: ApiOptions) {
  const send = requestAsUser(getApiToken, options)

  return {
    annotationsGet: <Kind extends AnnotationKind>(kind: Kind, userId: number, params: Query) =>
      send({
        schema: kind,
        path: path`users/${userId}/${kind}`,
        params,
      }) as Promise<ApiListResponse<AnnotationOf<Kind>>>,

    noteGet: (userId: number, id: AnnotationId) =>
      send({ schema: 'note', path: path`users/${userId}/notes/${id}` }),

    noteCreate: (userId: number, note: NewAnnotation<WireNote>) =>
      send({
        schema: 'createdNote',
        method: 'POST',
        path: path`users/${userId}/notes`,
        body: note,
      }),

    noteUpdate: (userId: number, { id, notes }: Pick<WireNote, 'id' | 'notes'>) =>
      send({ method: 'PUT', path: path`users/${userId}/notes/${id}`, body: { notes } }),

    noteDelete: (userId: number, id: AnnotationId) =>
      send({ method: 'DELETE', path: path`users/${userId}/notes/${id}` }),

    bookmarkCreate: (
      userId: number,
      bookmark: NewAnnotation<WireBookmark>,
      options?: CreateOptions,
    ) =>
      send({
        schema: 'created',
        method: 'POST',
        path: path`users/${userId}/bookmarks`,
        ...carrying(bookmark, options),
      }),

    bookmarkUpdate: (userId: number, bookmark: WireBookmark) =>
      send({ method: 'PUT', path: path`users/${userId}/bookmarks/${bookmark.id}`, body: bookmark }),

    bookmarkDelete: (userId: number, id: AnnotationId) =>
      send({ method: 'DELETE', path: path`users/${userId}/bookmarks/${id}` }),

    highlightCreate: (
      userId: number,
      highlight: NewAnnotation<WireHighlight>,
      options?: CreateOptions,
    ) =>
      send({
        schema: 'createdHighlight',
        method: 'POST',
        path: path`users/${userId}/highlights`,
        ...carrying({ ...highlight, userId }, options),
      }),

    highlightUpdate: (userId: number, highlight: WireHighlight) =>
      send({
        method: 'PUT',
        path: path`users/${userId}/highlights/${highlight.id}`,
        body: highlight,
      }),

    highlightDelete: (userId: number, id: AnnotationId) =>
      send({ method: 'DELETE', path: path`users/${userId}/highlights/${id}` }),

    highlightColors: () => send({ schema: 'highlightColors', path: 'users/highlights/colors' }),
  }
}
