import { MyBibleSearchTypes, TestamentTypes } from '@/core/appTypes'
import type { WireVerse } from '@/core/records/chapter'
import type { WireVerseSearch } from '@/core/records/search'
import type { ThunkContext } from '@/core/thunkUtils'
import { getMyBibleId, getOrderedBooks } from '@/features/bible/bibleSelectors'
import { getBooksFromDownload } from '@/features/bible/offlineBibleSelectors'
import type { RootState } from '@/store/rootState'
import { getHasConnection } from '@/store/shared/selectors'

import type { BibleSearchPage } from '../searchSlice'
import { parseReference } from './parseReference'
import { matchBookNames, searchLocalBible } from './searchLocalBible'

const PAGE_SIZE = 25
/** Large, since every page reads all downloaded files again. */
const LOCAL_PAGE_SIZE = 500

const testaments = {
  [MyBibleSearchTypes.OT]: TestamentTypes.OLD,
  [MyBibleSearchTypes.NT]: TestamentTypes.NEW,
}

export type TestamentFilter = keyof typeof testaments | null

export interface BibleQuery {
  query: string
  testament?: TestamentFilter
}

function getBooks(state: RootState, bibleId: string, filter?: TestamentFilter) {
  const loaded = getOrderedBooks(state, bibleId)
  const books = loaded.length > 0 ? loaded : (getBooksFromDownload(state, bibleId) ?? [])
  return filter ? books.filter(({ testament }) => testament === testaments[filter]) : books
}

function toLocalPage(all: WireVerse[], currentPage: number): WireVerseSearch {
  const data = all.slice((currentPage - 1) * LOCAL_PAGE_SIZE, currentPage * LOCAL_PAGE_SIZE)
  const totalPages = Math.max(1, Math.ceil(all.length / LOCAL_PAGE_SIZE))
  const pagination = { count: data.length, total: all.length, currentPage, totalPages }
  return { verses: { data, meta: { pagination } } }
}

/** One page of verses, from the services or else from the device, and the books of that name. */
export async function findInMyBible(
  { query, testament }: BibleQuery,
  page: number,
  { getState, api }: ThunkContext,
): Promise<BibleSearchPage> {
  const state = getState()
  const bibleId = getMyBibleId(state)
  if (!bibleId) throw new Error('No Bible is chosen.')
  const books = getBooks(state, bibleId, testament)
  const local = { query, bibleId, books }

  const findVerses = async () => {
    if (!getHasConnection(state)) return toLocalPage(await searchLocalBible(state, local), page)
    const reference = parseReference(query)
    if (reference) return api.verseSearch({ ...reference, bibleId, testament: testament ?? '' })
    // To the platform, an empty list of books would mean all of them.
    if (testament && books.length === 0) return toLocalPage([], page)
    const filter = testament && { bookId: books.map((book) => book.bookId) }
    return api.bibleSearch(query, { filesetId: bibleId, page, limit: PAGE_SIZE, ...filter })
  }

  const { audioFilesets = [], verses } = await findVerses()
  const { pagination } = verses.meta
  const { count = 0, total = 0 } = pagination

  const bibleBookResults = matchBookNames(local)
  const bookCount = bibleBookResults.length
  return {
    results: verses.data,
    audioFilesets,
    bibleBookResults,
    meta: { ...pagination, count: count + bookCount, total: total + bookCount },
  }
}
