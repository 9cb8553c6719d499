import { useCallback, useRef } from 'react'

import { isLoadDue } from '@/core/loadState'
import type { AppThunk } from '@/core/thunkUtils'
import { useHasUserOrIsUnregistered } from '@/store/shared/hooks/useHasUserOrIsUnregistered'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getBookmarks } from './bookmarks/bookmarkActions'
import { getHighlights } from './highlights/highlightActions'
import { getNotes } from './notes/noteActions'

type Kind = 'bookmarks' | 'highlights' | 'notes'

/** Another `load` means another filter, so the loaded list is then due whatever its age. */
function useAnnotationList(kind: Kind, load: () => AppThunk<unknown>) {
  const [hasUser, isUnregisteredUser] = useHasUserOrIsUnregistered()
  const { loading, loadingMore, refreshing, meta } = useAppSelector((root) => root[kind].state)
  const lastLoad = useRef(load)
  const trackedLoad = useCallback(() => {
    lastLoad.current = load
    return load()
  }, [load])
  const { hasFailed, retry } = useLoadWhenDue(
    (root) => root[kind].state,
    hasUser ? trackedLoad : undefined,
    (root) => load !== lastLoad.current || isLoadDue(root[kind].state),
  )

  const paging = { isLoadingMore: loadingMore, isRefreshing: refreshing, meta }
  return { isLoading: loading, isUnregisteredUser, hasFailed, retry, ...paging }
}

export function useGetBookmarks() {
  const bookmarks = useAppSelector((root) => root.bookmarks.bookmarks)
  const { isLoading, ...rest } = useAnnotationList('bookmarks', getBookmarks)
  return { bookmarks, bookmarksLoading: isLoading, ...rest }
}

export function useGetNotes() {
  const notes = useAppSelector((root) => root.notes.notes)
  const { isLoading, ...rest } = useAnnotationList('notes', getNotes)
  return { notes, notesLoading: isLoading, ...rest }
}

export function useGetHighlightsForSearch(color?: string, searchText = '') {
  const highlights = useAppSelector((root) => root.highlights.highlights)
  const load = useCallback(() => getHighlights({ color, searchText }), [color, searchText])
  const { isLoading, ...rest } = useAnnotationList('highlights', load)
  return { highlights, highlightsLoading: isLoading, ...rest }
}
