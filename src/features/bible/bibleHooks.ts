import { useCallback, useEffect } from 'react'

import type { LoadState } from '@/core/loadState'
import { getBibleRTL } from '@/i18n/translationInfo'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getBible, getBibleBooks, retryBible } from './bibleActions'
import {
  getBibleById,
  getBibleLoadState,
  getBooksOfBible,
  getMyBibleId,
  getOrderedBooks,
  getReaderLocation,
} from './bibleSelectors'
import { getBibleFromDownload, getBooksFromDownload } from './offlineBibleSelectors'

type BibleId = string | null | undefined

const isUnanswered = (state: LoadState | undefined) => !state?.error && !state?.cacheUntil

/**
 * A Bible and its books, in the order Old Testament, New Testament, apocrypha; loaded when due.
 * What is held stays while it is renewed: the loading flags and `hasFailed` tell why nothing is.
 */
export function useGetBible(bibleId: BibleId) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const bibleState = useAppSelector((state) => getBibleLoadState(state, bibleId))
  const booksState = useAppSelector((state) => getBooksOfBible(state, bibleId)?.state)

  const bible = useAppSelector(
    (state) =>
      getBibleById(state, bibleId) ??
      (isConnected ? undefined : getBibleFromDownload(state, bibleId)),
  )
  const books = useAppSelector((state) => {
    const held = getOrderedBooks(state, bibleId)
    return held.length > 0 || isConnected ? held : (getBooksFromDownload(state, bibleId) ?? held)
  })

  useEffect(() => {
    if (bibleId && isConnected) void dispatch(getBible(bibleId))
  }, [dispatch, bibleId, isConnected, bibleState])

  useEffect(() => {
    if (bibleId && isConnected) void dispatch(getBibleBooks(bibleId))
  }, [dispatch, bibleId, isConnected, booksState])

  const retry = useCallback(() => {
    if (bibleId) dispatch(retryBible(bibleId))
  }, [dispatch, bibleId])
  useOnReconnect(retry)

  const canLoad = Boolean(bibleId) && isConnected
  const hasBooks = books.length > 0
  const bibleLoading = canLoad && !bible && isUnanswered(bibleState)
  const booksLoading = bibleLoading || (canLoad && !hasBooks && isUnanswered(booksState))
  const hasFailed = Boolean((!bible && bibleState?.error) || (!hasBooks && booksState?.error))

  return { bible, bibleLoading, books, booksLoading, hasFailed, retry }
}

export function useGetMyBible() {
  const myBibleId = useAppSelector(getMyBibleId)
  const { bible, bibleLoading, ...rest } = useGetBible(myBibleId)
  return { myBibleId, myBible: bible, myBibleLoading: bibleLoading, ...rest }
}

export function useGetBook(bibleId: BibleId, bookId: string | undefined) {
  const ofBible = useGetBible(bibleId)
  const book = ofBible.books.find(({ id }) => id === bookId)
  return { ...ofBible, book, bookLoading: ofBible.booksLoading }
}

/** The reader's place, with what the catalogue knows of it. */
export function useGetDetailBible() {
  const { bibleId, bookId, chapter: chapterId, shouldPlay } = useAppSelector(getReaderLocation)
  return { ...useGetBook(bibleId, bookId), bibleId, bookId, chapterId, shouldPlay }
}

/** Whether the Bible's script runs right to left; false until the Bible is known. */
export function useGetIsBibleRTL(bibleId: BibleId) {
  const { bible } = useGetBible(bibleId)
  return bible !== undefined && getBibleRTL(bible.iso)
}
