import type { SearchTypes } from '@/core/appTypes'
import {
  createState,
  initialPaginationState,
  type LoadState,
  type PaginationState,
} from '@/core/loadState'
import type { WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import type { Book } from '@/core/records/bible'
import type { WirePlan } from '@/core/records/plan'
import type { WirePlaylist } from '@/core/records/playlist'
import type { SearchAudioFileset, VerseResult } from '@/core/records/search'
import { createReducer, processReducers } from '@/core/reducerUtils'

export type FinderFilter = (typeof SearchTypes)['BIBLES' | 'COUNTRIES' | 'LANGUAGES']

declare module '@/core/actions' {
  interface ActionPayloads {
    SEARCH_SAVE_LAST: { searchText: string; currentFilter: FinderFilter }
  }
}

type WithTextId<Found> = Omit<Found, 'id'> & { id: string }

export interface SearchState {
  /** Newest first, each text once. */
  recentSearches: string[]
  /** Where the finder stood when it was left. */
  lastSearch?: { searchText: string; currentFilter: FinderFilter }
  bibles: {
    results: VerseResult[]
    audioFilesets: SearchAudioFileset[]
    bibleBookResults: Book[]
    state: LoadState & PaginationState & { searchingMedia: boolean }
  }
  library: {
    bookmarks: WithTextId<WireBookmark>[]
    highlights: WithTextId<WireHighlight>[]
    notes: WithTextId<WireNote>[]
    plans: WithTextId<WirePlan>[]
    playlists: WithTextId<WirePlaylist>[]
    state: LoadState & PaginationState
  }
}

export const initialState: SearchState = {
  recentSearches: [],
  bibles: createState(
    { results: [], audioFilesets: [], bibleBookResults: [] },
    { ...initialPaginationState(), searchingMedia: false },
  ),
  library: createState(
    { bookmarks: [], highlights: [], notes: [], plans: [], playlists: [] },
    initialPaginationState(),
  ),
}

export const searchReducer = processReducers(initialState, [
  createReducer<SearchState>({
    SEARCH_SAVE_LAST(search, lastSearch) {
      search.lastSearch = lastSearch
    },
  }),
])
