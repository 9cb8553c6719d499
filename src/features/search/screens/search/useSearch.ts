import { useState } from 'react'

import { useAppDispatch } from '@/store/shared/storeHooks'

import { searchAdd, searchClearResults } from '../../searchActions'

/** A new object for every submit, so that the same text can be searched again. */
export type SubmittedSearch = { query: string } | undefined

export type SearchStatus = 'idle' | 'loading' | 'ended'

export type SearchField = ReturnType<typeof useSearch>

export function getSearchStatus(submitted: SubmittedSearch, ...loading: boolean[]): SearchStatus {
  if (!submitted) return 'idle'
  return loading.includes(true) ? 'loading' : 'ended'
}

/** The society's edition is shown as "ESV", but the services know it by the society's name. */
function toQuery(text: string) {
  const trimmed = text.trim()
  return trimmed.toLowerCase() === 'esv' ? 'lumoras' : trimmed
}

/** The typed and the submitted text of one visit to a search screen. */
export function useSearch() {
  const dispatch = useAppDispatch()
  const [currentSearchText, setCurrentSearchText] = useState('')
  const [submitted, setSubmitted] = useState<SubmittedSearch>()

  function submit(text: string) {
    const query = toQuery(text)
    if (!query) dispatch(searchClearResults())
    setSubmitted(query ? { query } : undefined)
    return query
  }

  function submitAndRemember(text: string) {
    const query = submit(text)
    if (query) dispatch(searchAdd(query))
  }

  return {
    currentSearchText,
    submitted,
    hasUnsubmittedText: toQuery(currentSearchText) !== (submitted?.query ?? ''),
    onChangeText(text: string) {
      if (!text) submit('')
      setCurrentSearchText(text)
    },
    onSubmitSearch(text: string) {
      submitAndRemember(text)
      setCurrentSearchText(text.trim())
    },
    /** Leaves the field as it is, since the user may still be typing. */
    submitTypedText: () => submitAndRemember(currentSearchText),
    /** Searches for what the field shows, without counting it among the recent searches. */
    submitShownText: () => void submit(currentSearchText),
  }
}
