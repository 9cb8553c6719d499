import { createSelector } from '@reduxjs/toolkit'

import type { Bible, Book } from '@/core/records/bible'
import { getBibleDownload } from '@/store/shared/selectors'

import { initialBibleState } from './records/bibleRecords'
import { initialBookState } from './records/bookRecords'

// A download keeps its own copy of the Bible's data, so it stays readable when the catalogue is
// cleared.

export const getBibleFromDownload = createSelector(
  getBibleDownload,
  (download): Bible | undefined =>
    download && { ...initialBibleState(download.meta), ...download.meta },
)

export const getBooksFromDownload = createSelector(getBibleDownload, (download) =>
  download?.meta.books.map((summary, index): Book => {
    const { chapters: _, ...known } = download.books.byId[summary.bookId] ?? {}
    const book = { ...summary, bookOrder: index + 1, testamentOrder: index + 1 }
    return { ...initialBookState({ book }), ...known }
  }),
)
