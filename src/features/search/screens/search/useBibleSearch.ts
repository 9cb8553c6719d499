import { useLayoutEffect, useMemo } from 'react'

import { DataRetrievalTypes, ListItemTypes } from '@/core/appTypes'
import type { VerseResult } from '@/core/records/search'
import { useGetMyBible } from '@/features/bible/bibleHooks'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import type { TestamentFilter } from '../../bibleText/findInMyBible'
import { searchMyBible } from '../../searchActions'
import type { BookResult } from '../../searchSlice'
import type { SearchStatus, SubmittedSearch } from './useSearchHooks'

/** Enough of a verse to see the matched words. */
const VERSE_LINES = 3

const toBookRow = ({ bookId, name }: BookResult) => ({
  bookId,
  type: ListItemTypes.BOOK,
  title: name,
  description: translateText('book'),
})

const toVerseRow = (verse: VerseResult) => ({
  ...verse,
  type: ListItemTypes.VERSE,
  title: `${verse.bookName} ${verse.chapter}:${verse.verseStart}`,
  description: verse.verseText,
  descriptionLines: VERSE_LINES,
})

export type BibleSearchRow = ReturnType<typeof toBookRow | typeof toVerseRow>

/** The books and verses of My Bible that the submitted text finds, page by page. */
export function useBibleSearch(submitted: SubmittedSearch, testament: TestamentFilter) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const { myBibleId, myBible, books, booksLoading, retry: retryBooks } = useGetMyBible()
  const { results, bibleBookResults, state } = useAppSelector(({ search }) => search.bibles)

  // A testament is searched by its book ids, so the search needs them.
  const lacksBooks = testament !== null && books.length === 0
  const canStart = !booksLoading && !lacksBooks

  // Before the screen is painted, or the last search's rows would flash. The services and the
  // downloads find different verses, so a change of the connection starts over too.
  useLayoutEffect(() => {
    if (submitted && canStart) void dispatch(searchMyBible({ ...submitted, testament }))
  }, [dispatch, submitted, testament, canStart, myBibleId, isConnected])

  const rows = useMemo(
    () => [...bibleBookResults.map(toBookRow), ...results.map(toVerseRow)],
    [bibleBookResults, results],
  )

  function onLoadMore() {
    const { currentPage, totalPages = 0 } = state.meta
    if (!submitted || state.loadingMore || currentPage >= totalPages) return
    const retrievalType = DataRetrievalTypes.NEXT_PAGE
    void dispatch(searchMyBible({ ...submitted, testament, retrievalType }))
  }

  function getStatus(): SearchStatus {
    if (!submitted) return 'idle'
    if (booksLoading || state.loading) return 'loading'
    if (lacksBooks || (state.error && rows.length === 0)) return 'failed'
    return 'loaded'
  }

  const hasStream = myBible?.filesets?.hlxProd?.some(({ type }) => /audio.*stream/.test(type))
  return {
    canPlay: Boolean(hasStream) && results.length > 0,
    status: getStatus(),
    myBibleId,
    rows,
    total: state.meta.total ?? 0,
    isLoadingMore: state.loadingMore,
    onLoadMore,
    retryBooks,
  }
}
