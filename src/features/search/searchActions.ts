import { action } from '@/core/actions'

import type { FinderFilter } from './searchSlice'

/** Sets the text and the category with which the finder opens next. */
export const searchSaveLastFromGlobal = (searchText: string, currentFilter: FinderFilter) =>
  action('SEARCH_SAVE_LAST', { searchText, currentFilter })
