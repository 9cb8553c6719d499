import { createSelector } from '@reduxjs/toolkit'

import type { Bible, Book } from '@/core/records/bible'
import type { RootState } from '@/store/rootState'
import { getBibleDownload } from '@/store/shared/selectors'

import { getBibleById, type BibleId } from './bibleSelectors'
import { initialBibleState } from './records/bibleRecords'
import { initialBookState } from './records/bookRecords'

// A download keeps its own copy of the Bible's data, so it stays readable when the catalogue is
// cleared.

const getBibleFromDownload = createSelector(
  getBibleDownload,
  (download): Bible | undefined =>
    download && { ...initialBibleState(download.meta), ...download.meta },
)

/** A Bible that was chosen from a language's list, but never fetched by itself. */
function getBibleFromLists({ bibles }: RootState, bibleId: BibleId): Bible | undefined {
  for (const list of Object.values(bibles.languageBibles)) {
    const bible = list?.bibles.find(({ id }) => id === bibleId)
    if (bible) return bible
  }
  return undefined
}

/** From the catalogue, or else from what the device holds without it. */
export const getKnownBible = (state: RootState, bibleId: BibleId) =>
  getBibleById(state, bibleId) ??
  getBibleFromDownload(state, bibleId) ??
  getBibleFromLists(state, bibleId)

export const getBooksFromDownload = createSelector(getBibleDownload, (download) =>
  download?.meta.books.map((summary, index): Book => {
    const { chapters: _, ...known } = download.books.byId[summary.bookId] ?? {}
    const book = { ...summary, bookOrder: index + 1, testamentOrder: index + 1 }
    return { ...initialBookState(book), ...known }
  }),
)
