import type { AnnotationKind } from '@/core/records/annotation'
import { useHasUserOrIsUnregistered } from '@/store/shared/hooks/useHasUserOrIsUnregistered'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getBookmarks } from './bookmarks/bookmarkActions'
import { getHighlights } from './highlights/highlightActions'
import { getNotes } from './notes/noteActions'

// The first page of each kind, for the library search. The Library's lists: `useAnnotationPages`.

const loads = { bookmarks: getBookmarks, highlights: getHighlights, notes: getNotes }

/** Loads the page when it is due, and returns whether it is on its way. */
function useFirstPage(kind: AnnotationKind) {
  const [hasUser] = useHasUserOrIsUnregistered()
  useLoadWhenDue((root) => root[kind].state, hasUser ? loads[kind] : undefined)
  return useAppSelector((root) => root[kind].state.loading)
}

export function useGetBookmarks() {
  const bookmarks = useAppSelector((root) => root.bookmarks.bookmarks)
  return { bookmarks, bookmarksLoading: useFirstPage('bookmarks') }
}

export function useGetNotes() {
  const notes = useAppSelector((root) => root.notes.notes)
  return { notes, notesLoading: useFirstPage('notes') }
}

export function useGetHighlightsForSearch() {
  const highlights = useAppSelector((root) => root.highlights.highlights)
  return { highlights, highlightsLoading: useFirstPage('highlights') }
}
