import { createSelector } from '@reduxjs/toolkit'

import type { Bible, Book } from '@/core/records/bible'
import type { RootState } from '@/store/rootState'

import { initialBibleState } from './bibleRecords'
import { initialBookState } from './bookRecords'

const getBibleDownload = ({ downloads }: RootState, bibleId: string | null | undefined) =>
  bibleId ? downloads.bibles[downloads.currentUserId]?.[bibleId] : undefined

// A download keeps what it knew of its Bible, so it stays open when the catalogue has been emptied.

export const getBibleFromDownload = createSelector(
  (...args: Parameters<typeof getBibleDownload>) => getBibleDownload(...args)?.meta,
  (meta): Bible | undefined => meta && { ...initialBibleState(meta), ...meta },
)

export const getBooksFromDownload = createSelector(getBibleDownload, (download) =>
  download?.meta.books.map((summary, index): Book => {
    const { chapters: _, ...known } = download.books.byId[summary.bookId] ?? {}
    const book = { ...summary, bookOrder: index + 1, testamentOrder: index + 1 }
    return { ...initialBookState({ book }), ...known }
  }),
)
