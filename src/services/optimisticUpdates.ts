import { current, type ThunkDispatch, type UnknownAction } from '@reduxjs/toolkit'
import type { EndpointDefinitions, RootState } from '@reduxjs/toolkit/query/react'

import type { AnnotationId, WireAnnotation } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import { createTempId } from '@/core/temporaryIds'

import { annotationQueries, lists, type Kind, type User } from './annotationQueries'
import type { NewAnnotation } from './api/annotationFunctions'
import { expectStoredId, whenStored } from './storedIds'

const { updateQueryData, selectCachedArgsForQuery } = annotationQueries.util

type CacheState = RootState<EndpointDefinitions, string, 'rtkApi'>

type Mutation<Result = unknown> = {
  dispatch: ThunkDispatch<CacheState, unknown, UnknownAction>
  getState: () => CacheState
  queryFulfilled: Promise<{ data: Result }>
}

function changeChapterList(
  kind: Kind,
  place: User & ChapterPlace,
  { dispatch }: Mutation,
  change: (records: WireAnnotation[]) => WireAnnotation[],
) {
  const patch = updateQueryData(lists[kind].endpoint, place, (response) => {
    Object.assign(response, { data: change(response.data) })
  })
  dispatch(patch)
}

// A failed write is rolled back explicitly: if the service is unreachable, a refetch would fail
// too.

export async function optimisticUpdateHandler(
  kind: Kind,
  record: User & NewAnnotation<WireAnnotation> & { verseStart: number },
  mutation: Mutation<{ id: AnnotationId }>,
) {
  const { userId, bibleId, bookId, chapter } = record
  const place = { userId, bibleId, bookId, chapter }
  const added = { id: createTempId(), ...record, verse: record.verseStart }
  changeChapterList(kind, place, mutation, (records) => [...records, added])
  const response = mutation.queryFulfilled.then(
    ({ data }) => Number(data.id),
    () => undefined,
  )
  expectStoredId(added.id, response)
  const id = await response
  changeChapterList(kind, place, mutation, (records) =>
    id === undefined
      ? records.filter((entry) => entry.id !== added.id)
      : records.map((entry) => (entry.id === added.id ? { ...added, id } : entry)),
  )
}

export async function optimisticDeleteHandler(
  kind: Kind,
  { userId, bibleId, bookId, chapter }: User & Partial<ChapterPlace>,
  idToDelete: AnnotationId,
  mutation: Mutation,
) {
  if (!bibleId || !bookId || !chapter) return
  const place = { userId, bibleId, bookId, chapter }
  const others = (records: WireAnnotation[]) => records.filter(({ id }) => id !== idToDelete)
  let removed: WireAnnotation[] = []
  changeChapterList(kind, place, mutation, (records) => {
    removed = current(records).filter(({ id }) => id === idToDelete)
    return others(records)
  })
  await mutation.queryFulfilled.catch(() =>
    changeChapterList(kind, place, mutation, (records) => [...others(records), ...removed]),
  )
}

/** The lists are refetched, but an editor opened meanwhile must not get the old text. */
export async function showChangedNote(
  noteId: AnnotationId,
  text: string,
  { dispatch, getState, queryFulfilled }: Mutation,
) {
  if (!(await queryFulfilled.catch(() => undefined))) return
  const id = await whenStored(noteId)
  for (const args of selectCachedArgsForQuery(getState(), 'getNotes')) {
    const patch = updateQueryData('getNotes', args, ({ data }) => {
      const changed = data.find((entry) => entry.id === id)
      if (changed) changed.notes = text
    })
    dispatch(patch)
  }
}
