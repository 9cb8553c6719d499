import { useEffectEvent, useLayoutEffect, useMemo } from 'react'

import { DataRetrievalTypes, ListItemTypes } from '@/core/appTypes'
import type { VerseResult } from '@/core/records/search'
import { useGetMyBible } from '@/features/bible/bibleHooks'
import { translateText } from '@/i18n/translate'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import type { TestamentFilter } from '../../bibleText/findInMyBible'
import { getExcerpt } from '../../bibleText/getExcerpt'
import { searchMyBible } from '../../searchActions'
import type { BookResult } from '../../searchSlice'
import { getSearchStatus, type SubmittedSearch } from './useSearch'

const VERSE_LINES = 3

const toBookRow = ({ bookId, name }: BookResult) => ({
  bookId,
  type: ListItemTypes.BOOK,
  title: name,
  description: translateText('book'),
})

const toVerseRow = (verse: VerseResult, query: string) => ({
  ...verse,
  type: ListItemTypes.VERSE,
  title: `${verse.bookName} ${verse.chapter}:${verse.verseStart}`,
  description: getExcerpt(verse.verseText, query),
  descriptionLines: VERSE_LINES,
})

export type BibleSearchRow = ReturnType<typeof toBookRow | typeof toVerseRow>

/** The books and verses of My Bible that the submitted text finds, page by page. */
export function useBibleSearch(submitted: SubmittedSearch, testament: TestamentFilter) {
  const { dispatch, getState } = useAppStore()
  const { myBibleId, myBible, books, booksLoading, hasFailed: booksFailed } = useGetMyBible()
  const { results, bibleBookResults, state } = useAppSelector(({ search }) => search.bibles)

  // A testament is searched by its book ids, so the search needs them.
  const lacksBooks = testament !== null && books.length === 0
  const canStart = !booksLoading && !lacksBooks

  function start() {
    if (submitted && canStart) void dispatch(searchMyBible({ ...submitted, testament }))
  }
  // A layout effect, so that the results of the last search never show.
  const onSearchChange = useEffectEvent(start)
  useLayoutEffect(() => onSearchChange(), [submitted, testament, canStart, myBibleId])
  // Searches again when the connection returns. Until then the list is hidden.
  useOnReconnect(start)

  const query = submitted?.query ?? ''
  const rows = useMemo(
    () =>
      lacksBooks
        ? []
        : [...bibleBookResults.map(toBookRow), ...results.map((verse) => toVerseRow(verse, query))],
    [lacksBooks, bibleBookResults, results, query],
  )

  const { currentPage, totalPages = 0 } = state.meta
  const hasMore = currentPage < totalPages

  function onLoadMore() {
    if (!submitted || state.loadingMore || !hasMore) return
    const retrievalType = DataRetrievalTypes.NEXT_PAGE
    void dispatch(searchMyBible({ ...submitted, testament, retrievalType }))
  }

  // A failed check for audio also sets the error, but then no result is missing.
  const hasFailed = lacksBooks || (Boolean(state.error) && (rows.length === 0 || hasMore))
  useOnRetry(() => {
    // If the books had failed too, the search starts once they have been requested again.
    if (booksFailed || !getState().search.bibles.state.error) return
    if (rows.length > 0) onLoadMore()
    else start()
  })

  const hasStream = myBible?.filesets?.hlxProd?.some(({ type }) => /audio.*stream/.test(type))
  return {
    canPlay: Boolean(hasStream) && results.length > 0,
    status: getSearchStatus(submitted, booksLoading, state.loading),
    hasFailed,
    myBibleId,
    rows,
    total: state.meta.total ?? 0,
    isLoadingMore: state.loadingMore,
    onLoadMore,
  }
}
