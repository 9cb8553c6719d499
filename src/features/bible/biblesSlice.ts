import { createState, type LoadState } from '@/core/loadState'
import type { Bible, BibleBooks, BibleLocation } from '@/core/records/bible'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { catalogueTable } from './tables/catalogueTable'
import { locationTable } from './tables/locationTable'

export interface BibleMap {
  /** Also holds Bibles that were loaded individually and are not in the catalogue list. */
  byId: Record<string, Bible>
  /** The ids of the catalogue list, in the platform's order. */
  sortOrder: string[]
  state: LoadState
}

export interface BiblesState {
  bibles: BibleMap
  /** By Bible id. */
  books: Record<string, BibleBooks & { state: LoadState }>
  /** My Bible and the user's place in it. */
  user: BibleLocation & {
    /** The default Bible of the interface language; empty until it is known. */
    displayLanguageDefaultBible: string
    displayLanguageDefaultBibleVideo: string
    /**
     * The user has changed the language, and its default Bible becomes My Bible once it is known, even after
     * a restart. False again if they choose a Bible themselves meanwhile.
     */
    isDefaultDue: boolean
  }
  /** The reader's place. */
  detail: BibleLocation & {
    shouldPlay: boolean
    /** Where to go back to if the place turns out not to exist, also at the next launch. */
    fallback?: BibleLocation
  }
  /** By three-letter language code. */
  languageBibles: Record<string, { bibles: Bible[]; state: LoadState }>
  /** Bible ids, the latest choice first. */
  recentVersions: string[]
}

const firstLocation: BibleLocation = { bibleId: null, bookId: 'MAT', chapter: 1 }

export const initialState: BiblesState = {
  bibles: createState({ byId: {}, sortOrder: [] }),
  books: {},
  user: {
    ...firstLocation,
    displayLanguageDefaultBible: '',
    displayLanguageDefaultBibleVideo: '',
    isDefaultDue: false,
  },
  detail: { ...firstLocation, shouldPlay: false },
  languageBibles: {},
  recentVersions: [],
}

export const biblesReducer = processReducers(initialState, [
  catalogueTable,
  locationTable,
  createReducer<BiblesState>({
    RESET_CACHE(slice) {
      delete slice.user.verse
      slice.languageBibles = {}
    },
  }),
])
