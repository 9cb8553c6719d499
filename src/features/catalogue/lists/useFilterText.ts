import { useState } from 'react'

import { useDebounce } from '@/store/shared/hooks/useDebounce'

const TYPING_PAUSE = 120

/** The text of a field that filters a list. The list follows `filterText`, so no key waits for it. */
export function useFilterText() {
  const [searchText, setSearchText] = useState('')
  return { searchText, setSearchText, filterText: useDebounce(searchText, TYPING_PAUSE) }
}
