import type { SearchTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import {
  createState,
  failLoad,
  initialPaginationState,
  startLoad,
  type LoadState,
  type PageMeta,
  type PaginationState,
} from '@/core/loadState'
import type { WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import type { Book } from '@/core/records/bible'
import type { WirePlan } from '@/core/records/plan'
import type { WirePlaylist } from '@/core/records/playlist'
import type { SearchAudioFileset, VerseResult, WireLibrarySearch } from '@/core/records/search'
import { createReducer, processReducers } from '@/core/reducerUtils'

export type FinderFilter = (typeof SearchTypes)['BIBLES' | 'COUNTRIES' | 'LANGUAGES']

/** Identifies a search. Responses for any but the slice's current search are dropped. */
type OfSearch = { searchId?: string }

/** A matching book; its chapters stay in the catalogue. */
export type BookResult = Pick<Book, 'bookId' | 'name'>

interface BibleResults {
  results: VerseResult[]
  audioFilesets: SearchAudioFileset[]
  bibleBookResults: BookResult[]
}

/** The counts of `meta` include the books. */
export type BibleSearchPage = BibleResults & { meta: PageMeta }

declare module '@/core/actions' {
  interface ActionPayloads {
    SEARCH_ADD: { term: string }
    SEARCH_SAVE_LAST: { searchText: string; currentFilter: FinderFilter }
    SEARCH_CLEAR: undefined
    SEARCH_CLEAR_RESULTS: undefined
    SEARCH_BIBLE_START: OfSearch
    SEARCH_BIBLE_SUCCESS: OfSearch & BibleSearchPage
    SEARCH_BIBLE_FAILED: OfSearch & { error: Failure }
    SEARCH_BIBLE_MORE_START: OfSearch
    SEARCH_BIBLE_MORE_SUCCESS: OfSearch & BibleSearchPage
    SEARCH_BIBLE_MORE_FAILED: OfSearch & { error: Failure }
    SEARCH_LIBRARY_START: OfSearch
    SEARCH_LIBRARY_SUCCESS: OfSearch & WireLibrarySearch
    SEARCH_LIBRARY_FAILED: OfSearch & { error: Failure }
    SEARCH_CHECK_MEDIA_START: OfSearch
    SEARCH_CHECK_MEDIA_SUCCESS: OfSearch & {
      results: Pick<VerseResult, 'filesetId' | 'hasAudio'>[]
    }
    SEARCH_CHECK_MEDIA_FAIL: OfSearch & { error: Failure }
  }
}

type WithTextId<Found> = Omit<Found, 'id'> & { id: string }

export interface SearchState {
  /** Newest first, each text once. */
  recentSearches: string[]
  /** The finder's state when it was last closed. */
  lastSearch?: { searchText: string; currentFilter: FinderFilter }
  bibles: OfSearch & BibleResults & { state: LoadState & PaginationState }
  library: OfSearch & {
    bookmarks: WithTextId<WireBookmark>[]
    highlights: WithTextId<WireHighlight>[]
    notes: WithTextId<WireNote>[]
    plans: WithTextId<WirePlan>[]
    playlists: WithTextId<WirePlaylist>[]
    state: LoadState
  }
}

const noBibleResults = (): SearchState['bibles'] =>
  createState({ results: [], audioFilesets: [], bibleBookResults: [] }, initialPaginationState())

const noLibraryResults = (): SearchState['library'] =>
  createState({ bookmarks: [], highlights: [], notes: [], plans: [], playlists: [] })

export const initialState: SearchState = {
  recentSearches: [],
  bibles: noBibleResults(),
  library: noLibraryResults(),
}

const convertIdsToString = <Found extends { id: number | string }>(records: Found[] = []) =>
  records.map((record) => ({ ...record, id: String(record.id) }))

const requestTable = createReducer<SearchState>({
  SEARCH_ADD(search, { term }) {
    search.recentSearches = [term, ...search.recentSearches.filter((other) => other !== term)]
  },
  SEARCH_CLEAR(search) {
    search.recentSearches = []
  },
  SEARCH_SAVE_LAST(search, lastSearch) {
    search.lastSearch = lastSearch
  },
  SEARCH_CLEAR_RESULTS(search) {
    search.bibles = initialState.bibles
    search.library = initialState.library
  },
  SEARCH_BIBLE_START(search, { searchId }) {
    search.bibles = { ...noBibleResults(), searchId }
    startLoad(search.bibles.state)
  },
  SEARCH_LIBRARY_START(search, { searchId }) {
    search.library = { ...noLibraryResults(), searchId }
    startLoad(search.library.state)
  },
})

const bibleResponseTable = createReducer<SearchState, SearchState['bibles'], OfSearch>(
  {
    SEARCH_BIBLE_SUCCESS(bibles, { meta, ...found }) {
      Object.assign(bibles, found)
      bibles.state.loading = false
      bibles.state.meta = meta
    },
    SEARCH_BIBLE_FAILED: ({ state }, { error }) => failLoad(state, error),
    SEARCH_BIBLE_MORE_START({ state }) {
      state.loadingMore = true
      state.error = false
    },
    SEARCH_BIBLE_MORE_SUCCESS(bibles, { meta, results, audioFilesets }) {
      bibles.results.push(...results)
      bibles.audioFilesets.push(...audioFilesets)
      bibles.state.loadingMore = false
      bibles.state.meta = meta
    },
    SEARCH_BIBLE_MORE_FAILED({ state }, { error }) {
      state.loadingMore = false
      failLoad(state, error)
    },
    SEARCH_CHECK_MEDIA_START({ state }) {
      state.error = false
    },
    SEARCH_CHECK_MEDIA_SUCCESS(bibles, { results: checked }) {
      bibles.results = bibles.results.map((verse, at) => ({ ...verse, ...checked[at] }))
    },
    SEARCH_CHECK_MEDIA_FAIL({ state }, { error }) {
      state.error = error
    },
  },
  ({ bibles }, { searchId }) => (bibles.searchId === searchId ? bibles : undefined),
)

const libraryResponseTable = createReducer<SearchState, SearchState['library'], OfSearch>(
  {
    SEARCH_LIBRARY_SUCCESS(library, found) {
      library.bookmarks = convertIdsToString(found.bookmarks)
      library.highlights = convertIdsToString(found.highlights)
      library.notes = convertIdsToString(found.notes)
      library.plans = convertIdsToString(found.plans)
      library.playlists = convertIdsToString(found.playlists)
      library.state.loading = false
    },
    SEARCH_LIBRARY_FAILED: ({ state }, { error }) => failLoad(state, error),
  },
  ({ library }, { searchId }) => (library.searchId === searchId ? library : undefined),
)

export const searchReducer = processReducers(initialState, [
  requestTable,
  bibleResponseTable,
  libraryResponseTable,
])
