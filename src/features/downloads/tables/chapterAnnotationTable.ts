import { current } from '@reduxjs/toolkit'

import { initialItemState } from '@/core/loadState'
import type { AnnotationPlace, ChapterAnnotations } from '@/core/records/annotation'
import { createReducer } from '@/core/reducerUtils'
import { isSameId } from '@/core/utils/isSameId'

import type { DownloadsState } from '../downloadsSlice'
import { findChapter } from './downloadProgress'

const findAnnotations = (downloads: DownloadsState, place: AnnotationPlace) =>
  findChapter(downloads, place)?.annotations

/** Keeps the annotations that were downloaded with a chapter in sync with the user's changes. */
export const chapterAnnotationTable = createReducer<
  DownloadsState,
  ChapterAnnotations,
  AnnotationPlace
>(
  {
    BOOKMARK_CREATE_SUCCESS({ bookmarks }, { bookmark }) {
      bookmarks.unshift(initialItemState(bookmark))
    },
    HIGHLIGHT_CREATE_SUCCESS({ highlights }, { highlight }) {
      highlights.unshift(initialItemState(highlight))
    },
    NOTE_CREATE_SUCCESS({ notes }, { note }) {
      notes.unshift(initialItemState(note))
    },
    NOTE_UPDATE_SUCCESS({ notes }, { id, note }) {
      const stored = notes.find((entry) => isSameId(entry.id, id))
      if (stored) Object.assign(stored, initialItemState(note))
    },
    BOOKMARK_DELETE_SUCCESS(annotations, { id }) {
      annotations.bookmarks = annotations.bookmarks.filter((entry) => !isSameId(entry.id, id))
    },
    HIGHLIGHT_DELETE_SUCCESS(annotations, { id }) {
      annotations.highlights = annotations.highlights.filter((entry) => !isSameId(entry.id, id))
    },
    NOTE_DELETE_SUCCESS(annotations, { id }) {
      annotations.notes = annotations.notes.filter((entry) => !isSameId(entry.id, id))
    },
  },
  findAnnotations,
)

/** Removes the temporary record of an annotation that the offline queue has sent. */
export function dropTemporaryRecord({ bibles, currentUserId }: DownloadsState, tempId: string) {
  const books = Object.values(bibles[currentUserId] ?? {}).flatMap((bible) =>
    Object.values(bible.books.byId),
  )
  // Iterating the Immer drafts would create a proxy for every chapter of every Bible.
  const annotated = books.filter((book) =>
    Object.values(current(book).chapters).some((chapter) => chapter.annotations),
  )
  for (const { annotations } of annotated.flatMap((book) => Object.values(book.chapters))) {
    for (const list of annotations
      ? [annotations.bookmarks, annotations.highlights, annotations.notes]
      : []) {
      const index = list.findIndex(({ id }) => id === tempId)
      if (index !== -1) list.splice(index, 1)
    }
  }
}
