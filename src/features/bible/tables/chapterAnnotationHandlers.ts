/*
 * Applies the results of annotation requests to the lists stored with a chapter. Creating adds to
 * a list, and makes the lists if the chapter has none; updating and deleting leave such a chapter
 * untouched. A temporary record is removed separately, by its own id, from whichever list holds
 * it.
 */
import { initialItemState } from '@/core/loadState'
import type { AnnotationPlace, ChapterAnnotations } from '@/core/records/annotation'
import type { Handlers } from '@/core/reducerUtils'
import { isSameId } from '@/core/utils/isSameId'

type Annotated = { annotations?: ChapterAnnotations }

/**
 * Attaches the empty lists to the chapter, so what the caller adds is stored and not lost with a
 * temporary object.
 */
const annotationsOf = (chapter: Annotated) =>
  (chapter.annotations ??= { bookmarks: [], highlights: [], notes: [] })

/** Removes the temporary record of an annotation that the offline queue has sent. */
export function dropTemporaryRecord(chapters: Annotated[], tempId: string) {
  for (const { annotations } of chapters) {
    for (const list of annotations
      ? [annotations.bookmarks, annotations.highlights, annotations.notes]
      : []) {
      const index = list.findIndex(({ id }) => id === tempId)
      // Edits the stored list in place. The check matters, since `splice(-1, 1)` would remove the
      // last annotation.
      if (index !== -1) list.splice(index, 1)
    }
  }
}

/** Keeps a stored chapter's annotations in sync with the user's changes. */
export const chapterAnnotationHandlers: Handlers<Annotated, AnnotationPlace> = {
  // New annotations go to the front of their list.
  BOOKMARK_CREATE_SUCCESS(chapter, { bookmark }) {
    annotationsOf(chapter).bookmarks.unshift(initialItemState(bookmark))
  },
  HIGHLIGHT_CREATE_SUCCESS(chapter, { highlight }) {
    annotationsOf(chapter).highlights.unshift(initialItemState(highlight))
  },
  NOTE_CREATE_SUCCESS(chapter, { note }) {
    annotationsOf(chapter).notes.unshift(initialItemState(note))
  },
  NOTE_UPDATE_SUCCESS({ annotations }, { id, note }) {
    const stored = annotations?.notes.find((entry) => isSameId(entry.id, id))
    // Overwrites the stored note in place, so it keeps its position. A note that is not in the
    // list is not added.
    if (stored) Object.assign(stored, initialItemState(note))
  },
  BOOKMARK_DELETE_SUCCESS({ annotations }, { id }) {
    if (annotations)
      annotations.bookmarks = annotations.bookmarks.filter((entry) => !isSameId(entry.id, id))
  },
  HIGHLIGHT_DELETE_SUCCESS({ annotations }, { id }) {
    if (annotations)
      annotations.highlights = annotations.highlights.filter((entry) => !isSameId(entry.id, id))
  },
  NOTE_DELETE_SUCCESS({ annotations }, { id }) {
    if (annotations)
      annotations.notes = annotations.notes.filter((entry) => !isSameId(entry.id, id))
  },
}
