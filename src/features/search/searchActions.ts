import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { CandidateItem } from '@/core/records/playlist'
import { createThunk } from '@/core/thunkUtils'
import { uniqueId } from '@/core/utils/uniqueId'

import { findInMyBible, type BibleQuery } from './bibleText/findInMyBible'
import type { BibleSearchPage, FinderFilter } from './searchSlice'

export const searchAdd = (term: string) => action('SEARCH_ADD', { term })

/** Empties the recent searches. */
export const searchClear = () => action('SEARCH_CLEAR')

/** Sets the text and the category with which the finder opens next. */
export const searchSaveLastFromGlobal = (searchText: string, currentFilter: FinderFilter) =>
  action('SEARCH_SAVE_LAST', { searchText, currentFilter })

/** A response that is still in flight is dropped too. */
export const searchClearResults = () => action('SEARCH_CLEAR_RESULTS')

type BibleSearch = BibleQuery & {
  retrievalType?: (typeof DataRetrievalTypes)['INITIAL_PAGE' | 'NEXT_PAGE']
}

/**
 * A first page starts a new search; a next page continues the one whose results are in the store.
 */
export const searchMyBible = createThunk<BibleSearch, BibleSearchPage>((search, { getState }) => {
  const previous = getState().search.bibles
  const isNext = search.retrievalType === DataRetrievalTypes.NEXT_PAGE
  const searchId = isNext ? previous.searchId : uniqueId()
  const page = isNext ? previous.state.meta.currentPage + 1 : 1
  const family = isNext ? 'SEARCH_BIBLE_MORE' : 'SEARCH_BIBLE'
  return {
    onStart: (_, context) => findInMyBible(search, page, context),
    actions: [
      () => action(`${family}_START`, { searchId }),
      (found) => action(`${family}_SUCCESS`, { ...found, searchId }),
      (error) => action(`${family}_FAILED`, { error, searchId }),
    ],
  }
})

export const searchLibrary = createThunk((query: string) => {
  const searchId = uniqueId()
  return {
    onStart: (_, { api }) => api.librarySearch(query),
    actions: [
      () => action('SEARCH_LIBRARY_START', { searchId }),
      (found) => action('SEARCH_LIBRARY_SUCCESS', { ...found, searchId }),
      (error) => action('SEARCH_LIBRARY_FAILED', { error, searchId }),
    ],
  }
})

/** Marks whether the stored verse results have audio; the n-th item belongs to the n-th verse. */
export const checkBibleSearchAudio = createThunk((items: CandidateItem[], { getState }) => {
  const { searchId } = getState().search.bibles
  return {
    onStart: (_, { api }) => api.searchCheckMedia(items),
    actions: [
      () => action('SEARCH_CHECK_MEDIA_START', { searchId }),
      (results) => action('SEARCH_CHECK_MEDIA_SUCCESS', { results, searchId }),
      (error) => action('SEARCH_CHECK_MEDIA_FAIL', { error, searchId }),
    ],
  }
})
