import { createSelector } from '@reduxjs/toolkit'

import { toFailure } from '@/core/failure'
import { isLoadDue } from '@/core/loadState'
import type { Book } from '@/core/records/bible'
import { getEnglishBibleRestriction } from '@/core/utils/bibleUtils'
import { getOwn } from '@/core/utils/getOwn'
import type { RootState } from '@/store/rootState'

import { isPlaceholder } from './records/bibleRecords'

export type BibleId = string | null | undefined

const findBible = ({ bibles }: RootState, bibleId: BibleId) => getOwn(bibles.bibles.byId, bibleId)

export const getMyBibleId = (state: RootState) => state.bibles.user.bibleId

export const getReaderLocation = (state: RootState) => state.bibles.detail

/** Undefined until the Bible has been loaded, in the catalogue list or individually. */
export function getBibleById(state: RootState, bibleId: BibleId) {
  const bible = findBible(state, bibleId)
  return bible && !isPlaceholder(bible) ? bible : undefined
}

export const getBibleLoadState = (state: RootState, bibleId: BibleId) =>
  findBible(state, bibleId)?.state

/** Whether the platform no longer has this Bible (404), and the store has no copy of it. */
export function getIsBibleWithdrawn(state: RootState, bibleId: BibleId) {
  const error = getBibleLoadState(state, bibleId)?.error
  return Boolean(error) && toFailure(error).code === 404 && !getBibleById(state, bibleId)
}

/** A Bible counts as loaded once it was requested individually and its download check has ended. */
export function getIsBibleDue(state: RootState, bibleId: BibleId) {
  const bible = findBible(state, bibleId)
  if (!bible || isLoadDue(bible.state)) return true
  return !bible.state.loading && !bible.state.error && isLoadDue(bible.downloadable?.state)
}

export function getBibleCanBeDownloaded(state: RootState, bibleId: BibleId) {
  const bible = findBible(state, bibleId)
  return Boolean(
    bible?.downloadable?.isDownloadable && getEnglishBibleRestriction(bible.iso, bible.id),
  )
}

/**
 * Whether a download is bound to fail: the platform doesn't let the Bible out, or has neither text nor audio of
 * it. False while that is unknown, so that a press may try.
 */
export function getIsUndownloadable(state: RootState, bibleId: BibleId) {
  const bible = getBibleById(state, bibleId)
  if (!bible) return false
  return bible.downloadable?.isDownloadable === false || !(bible.hasText || bible.hasAudio)
}

export const getCatalogueBibles = createSelector(
  (state: RootState) => state.bibles.bibles.sortOrder,
  (state: RootState) => state.bibles.bibles.byId,
  (sortOrder, byId) => sortOrder.flatMap((id) => byId[id] ?? []),
)

/** The books of a Bible with their load state. */
export const getBooksOfBible = (state: RootState, bibleId: BibleId) =>
  getOwn(state.bibles.books, bibleId)

export const getBookById = (state: RootState, bibleId: BibleId, bookId: string) =>
  getOwn(getBooksOfBible(state, bibleId)?.byId, bookId)

const getBooksByTestament = createSelector(getBooksOfBible, (books) => {
  const inOrder = (ids: string[] = []): Book[] => ids.flatMap((id) => books?.byId[id] ?? [])
  return {
    OT: inOrder(books?.oldTestamentOrder),
    NT: inOrder(books?.newTestamentOrder),
    AP: inOrder(books?.apOrder),
  }
})

/** Old Testament, New Testament, apocrypha. */
export const getOrderedBooks = createSelector(getBooksByTestament, ({ OT, NT, AP }) => [
  ...OT,
  ...NT,
  ...AP,
])
