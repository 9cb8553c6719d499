import { useDeferredValue, useState } from 'react'

/** The text of a field that filters a list. The list follows `filterText`, which yields to typing. */
export function useFilterText() {
  const [searchText, setSearchText] = useState('')
  return { searchText, setSearchText, filterText: useDeferredValue(searchText) }
}
