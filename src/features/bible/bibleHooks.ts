import { useMemo } from 'react'

import { getBibleRTL } from '@/i18n/translationInfo'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useIsSlow } from '@/store/shared/hooks/useIsSlow'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppSelector } from '@/store/shared/storeHooks'

import { loadBible, loadBooks } from './bibleActions'
import {
  getBibleById,
  getBibleLoadState,
  getBooksOfBible,
  getIsBibleDue,
  getMyBibleId,
  getOrderedBooks,
  type BibleId,
} from './bibleSelectors'
import { getBooksFromDownload, getKnownBible } from './offlineBibleSelectors'

/**
 * A Bible and its books, in the order Old Testament, New Testament, apocrypha; loaded when due.
 * Cached data stays during a refresh; the loading flags and `hasFailed` apply only when there is
 * none.
 */
export function useGetBible(bibleId: BibleId) {
  const { isConnected } = useHasConnection()
  const bibleLoad = useLoadWhenDue(
    (state) => getBibleLoadState(state, bibleId),
    useMemo(() => (bibleId ? () => loadBible(bibleId) : undefined), [bibleId]),
    (state) => getIsBibleDue(state, bibleId),
  )
  const booksLoad = useLoadWhenDue(
    (state) => getBooksOfBible(state, bibleId)?.state,
    useMemo(() => (bibleId ? () => loadBooks(bibleId) : undefined), [bibleId]),
  )

  // A phone can be connected while the platform does not respond.
  const bible = useAppSelector((state) =>
    isConnected && !bibleLoad.hasFailed
      ? getBibleById(state, bibleId)
      : getKnownBible(state, bibleId),
  )
  const areBooksSlow = useIsSlow(booksLoad.isLoading)
  const books = useAppSelector((state) => {
    const loaded = getOrderedBooks(state, bibleId)
    return loaded.length > 0 || (isConnected && !booksLoad.hasFailed && !areBooksSlow)
      ? loaded
      : (getBooksFromDownload(state, bibleId) ?? loaded)
  })

  const hasBooks = books.length > 0
  const bibleLoading = !bible && bibleLoad.isLoading
  // Also while `books` are only those that are downloaded.
  const booksLoading = bibleLoading || booksLoad.isLoading
  const hasFailed =
    isConnected && ((!bible && bibleLoad.hasFailed) || (!hasBooks && booksLoad.hasFailed))

  return { bible, bibleLoading, books, booksLoading, hasFailed }
}

export function useGetMyBible() {
  const myBibleId = useAppSelector(getMyBibleId)
  const { bible, bibleLoading, ...rest } = useGetBible(myBibleId)
  return { myBibleId, myBible: bible, myBibleLoading: bibleLoading, ...rest }
}

export function useGetBook(bibleId: BibleId, bookId: string | undefined) {
  const ofBible = useGetBible(bibleId)
  const book = ofBible.books.find(({ id }) => id === bookId)
  const bookLoading = ofBible.bibleLoading || (!book && ofBible.booksLoading)
  return { ...ofBible, book, bookLoading }
}

/** Whether the Bible's script runs right to left. Loads the Bible unless that is known. */
export function useGetIsBibleRTL(bibleId: BibleId) {
  const isRTL = useAppSelector((state) => getBibleRTL(getKnownBible(state, bibleId)))
  const isUnknown = useAppSelector((state) => getKnownBible(state, bibleId)?.alphabet === undefined)
  useLoadWhenDue(
    (state) => getBibleLoadState(state, bibleId),
    useMemo(
      () => (bibleId && isUnknown ? () => loadBible(bibleId) : undefined),
      [bibleId, isUnknown],
    ),
  )
  return isRTL
}
