/*
 * Builds the root reducer from the slice reducers and puts the actions that concern the whole tree
 * in front of them. A reset first narrows the state to a list of kept slices; the combined reducer
 * then fills the gaps with initial state. `RELAUNCH` also carries over some fields of slices that
 * it resets, and `RESTORE_STATE` lays stored slices over the current ones.
 */
import {
  combineReducers,
  type Reducer,
  type ReducersMapObject,
  type UnknownAction,
} from '@reduxjs/toolkit'

import type { Action } from '@/core/actions'
import { annotationSyncReducer } from '@/features/annotations/annotationSyncSlice'
import { bookmarksReducer } from '@/features/annotations/bookmarks/bookmarksSlice'
import { highlightsReducer } from '@/features/annotations/highlights/highlightsSlice'
import { notesReducer } from '@/features/annotations/notes/notesSlice'
import { biblesReducer } from '@/features/bible/biblesSlice'
import { countriesReducer } from '@/features/catalogue/geography/countriesSlice'
import { languagesReducer } from '@/features/catalogue/geography/languagesSlice'
import { decisionReducer } from '@/features/decision/decisionSlice'
import { collectionsReducer } from '@/features/discover/collections/collectionsSlice'
import { audioDownloadsReducer } from '@/features/downloads/audioDownloadsSlice'
import { downloadedChaptersReducer } from '@/features/downloads/downloadedChaptersSlice'
import { downloadsReducer } from '@/features/downloads/downloadsSlice'
import { filmsReducer } from '@/features/films/filmsSlice'
import { keepReminders, plansReducer } from '@/features/plans/plansSlice'
import { playerReducer } from '@/features/player/playerSlice'
import { playlistsReducer } from '@/features/playlists/playlistsSlice'
import { searchReducer } from '@/features/search/searchSlice'
import { sessionReducer } from '@/features/session/sessionSlice'
import { queryCacheReducer } from '@/services/queryCache'

import { pickSlices } from './pickSlices'
import type { RootState, SliceName } from './rootState'
import { networkReducer } from './shared/networkSlice'
import { queueReducer } from './shared/queueSlice'
import { settingsReducer } from './shared/settingsSlice'

/**
 * Adds these two types to the shared `ActionPayloads`, which is what gives `action.payload` its
 * type once `isRestore` has matched.
 */
declare module '@/core/actions' {
  interface ActionPayloads {
    /** Puts the slices of a stored tree in place. */
    RESTORE_STATE: Partial<RootState>
    /** Forgets the reader's place and whatever can be fetched again. */
    RELAUNCH: undefined
  }
}

/**
 * The type demands a reducer for each key of `RootState`, so a new slice must be added in both
 * places. The order here is also the order of the keys in the state.
 */
const reducers: ReducersMapObject<RootState> = {
  annotationSync: annotationSyncReducer,
  bibles: biblesReducer,
  bookmarks: bookmarksReducer,
  countries: countriesReducer,
  collections: collectionsReducer,
  decision: decisionReducer,
  downloads: downloadsReducer,
  audioDownloads: audioDownloadsReducer,
  downloadedChapters: downloadedChaptersReducer,
  films: filmsReducer,
  highlights: highlightsReducer,
  languages: languagesReducer,
  network: networkReducer,
  notes: notesReducer,
  plans: plansReducer,
  player: playerReducer,
  playlists: playlistsReducer,
  queue: queueReducer,
  search: searchReducer,
  session: sessionReducer,
  settings: settingsReducer,
  rtkHlxApi: queryCacheReducer,
}

/**
 * A slice that is not listed is reset, so a new one is cleared on log-out unless it is added. That
 * covers `session`, `queue` and the cached queries.
 */
const keptOnLogOut: SliceName[] = [
  'countries',
  'collections',
  'downloads',
  'downloadedChapters',
  'languages',
  'network',
  'settings',
]

/** Includes the queue, since changes that are not sent yet cannot be fetched again. */
const keptOnResetCache: SliceName[] = [
  'bibles',
  'collections',
  'downloads',
  'downloadedChapters',
  'films',
  'network',
  'queue',
  'session',
  'settings',
  'plans',
  'decision',
  'rtkHlxApi',
]

/**
 * `bibles`, `plans` and `search` are absent because `relaunch` keeps only some of their fields.
 */
const keptOnRelaunch: SliceName[] = [
  'audioDownloads',
  'downloads',
  'downloadedChapters',
  'network',
  'queue',
  'session',
  'settings',
]

/**
 * Calls a slice reducer with undefined when its slice is missing, which makes it return its
 * initial state. The resets rely on this.
 */
const combined = combineReducers(reducers)

/** Of the slices that are reset, the user's own choices stay: they cannot be fetched again. */
function relaunch(state: Partial<RootState>, action: UnknownAction): RootState {
  // Supplies a complete state, in which the slices that are not kept are already initial.
  const fresh = combined(pickSlices(state, keptOnRelaunch), action)
  // Takes the slices as they were before the reset; one that the partial state lacks comes from
  // `fresh`.
  const { bibles, plans, search } = { ...fresh, ...state }
  const { user, recentVersions } = bibles
  // The open place returns to its initial value, except that the Bible stays the one in `user`.
  // With `user.bibleId` 7, `detail.bibleId` becomes 7 whatever was open.
  const detail = { ...fresh.bibles.detail, bibleId: user.bibleId }
  return {
    ...fresh,
    bibles: { ...fresh.bibles, user, recentVersions, detail },
    plans: keepReminders(plans),
    search: { ...fresh.search, recentSearches: search.recentSearches },
  }
}

const isRestore = (action: { type: string }): action is Action<'RESTORE_STATE'> =>
  action.type === 'RESTORE_STATE'

/**
 * A reset returns every slice it does not keep to its initial state; then all slices handle the
 * action.
 */
export const rootReducer: Reducer<RootState, UnknownAction, Partial<RootState>> = (
  state = {},
  action,
) => {
  if (action.type === 'RELAUNCH') return relaunch(state, action)
  if (action.type === 'LOG_OUT') return combined(pickSlices(state, keptOnLogOut), action)
  if (action.type === 'RESET_CACHE') return combined(pickSlices(state, keptOnResetCache), action)
  // The merge is shallow: a restored slice replaces the current one whole, and slices missing from
  // the payload stay as they are.
  return combined(isRestore(action) ? { ...state, ...action.payload } : state, action)
}
