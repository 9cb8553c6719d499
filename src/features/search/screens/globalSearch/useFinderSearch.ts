/*
 * Takes the finder's text through three stages: as typed, trimmed, and applied after a pause. The
 * text and category start from the last search in the store, and are dispatched again whenever
 * they change while the screen has focus.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useState } from 'react'

import { SearchTypes } from '@/core/appTypes'
import { useAppDispatch, useAppStore } from '@/store/shared/storeHooks'

import { searchSaveLastFromGlobal } from '../../searchActions'
import type { FinderFilter } from '../../searchSlice'

const TYPING_PAUSE = 500

export type FinderSearch = ReturnType<typeof useFinderSearch>

/** The finder's text and category, which begin where it was last left. */
export function useFinderSearch() {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  // Read once and without subscribing, so later changes in the store neither overwrite the field
  // nor render the screen.
  const [lastSearch] = useState(() => store.getState().search.lastSearch)
  const [searchText, setSearchText] = useState(lastSearch?.searchText ?? '')
  // Phones add a space after a suggested word.
  const wantedText = searchText.trim()
  const [appliedText, setAppliedText] = useState('')
  const [currentFilter, setCurrentFilter] = useState<FinderFilter>(
    lastSearch?.currentFilter ?? SearchTypes.BIBLES,
  )

  useEffect(() => {
    // Each change clears the pending timer, so "k", "ki", "kin" in quick succession apply just
    // "kin". An emptied field does not wait, which brings the whole lists back at once.
    const timer = setTimeout(() => setAppliedText(wantedText), wantedText ? TYPING_PAUSE : 0)
    return () => clearTimeout(timer)
  }, [wantedText])

  useFocusEffect(
    useCallback(() => {
      dispatch(searchSaveLastFromGlobal(searchText, currentFilter))
    }, [dispatch, searchText, currentFilter]),
  )

  return {
    searchText,
    wantedText,
    /** Follows `wantedText` once the user pauses. */
    appliedText,
    currentFilter,
    onChangeText: setSearchText,
    setCurrentFilter,
  }
}
