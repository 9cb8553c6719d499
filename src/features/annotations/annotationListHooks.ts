import { useEffect, useMemo, useRef } from 'react'

import type { EditableListState } from '@/core/editableListState'
import type { AppThunk } from '@/core/thunkUtils'
import { useCheckStateCallback } from '@/store/shared/hooks/useCheckStateCallback'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useHasUserOrIsUnregistered } from '@/store/shared/hooks/useHasUserOrIsUnregistered'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getBookmarks } from './bookmarks/bookmarkActions'
import { getHighlights } from './highlights/highlightActions'
import { getNotes } from './notes/noteActions'

/** Runs `load` when the list is due, and whenever it is another one than before. */
function useLoadedList(state: EditableListState, load: AppThunk<unknown>) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const [hasUser, isUnregisteredUser] = useHasUserOrIsUnregistered()
  const isDue = useCheckStateCallback(state, true)
  const lastLoad = useRef(load)

  useEffect(() => {
    if (!hasUser || !isConnected || (load === lastLoad.current && !isDue())) return
    lastLoad.current = load
    dispatch(load)
  }, [dispatch, hasUser, isConnected, isDue, load])

  const { loadingMore: isLoadingMore, refreshing: isRefreshing, meta } = state
  return { isLoadingMore, isRefreshing, isUnregisteredUser, meta }
}

const loadBookmarks = getBookmarks()
const loadNotes = getNotes()

export function useGetBookmarks() {
  const bookmarks = useAppSelector((root) => root.bookmarks.bookmarks)
  const state = useAppSelector((root) => root.bookmarks.state)
  return { bookmarks, bookmarksLoading: state.loading, ...useLoadedList(state, loadBookmarks) }
}

export function useGetNotes() {
  const notes = useAppSelector((root) => root.notes.notes)
  const state = useAppSelector((root) => root.notes.state)
  return { notes, notesLoading: state.loading, ...useLoadedList(state, loadNotes) }
}

export function useGetHighlightsForSearch(color?: string, searchText = '') {
  const highlights = useAppSelector((root) => root.highlights.highlights)
  const state = useAppSelector((root) => root.highlights.state)
  const load = useMemo(() => getHighlights({ color, searchText }), [color, searchText])
  return { highlights, highlightsLoading: state.loading, ...useLoadedList(state, load) }
}
