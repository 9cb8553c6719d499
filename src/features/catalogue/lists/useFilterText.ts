import { useState } from 'react'

import { useDebounce } from '@/store/shared/hooks/useDebounce'

const TYPING_PAUSE = 120

/**
 * The text of a list's filter field. The list follows the debounced `filterText`, so typing never
 * waits for it.
 */
export function useFilterText() {
  const [searchText, setSearchText] = useState('')
  return { searchText, setSearchText, filterText: useDebounce(searchText.trim(), TYPING_PAUSE) }
}
