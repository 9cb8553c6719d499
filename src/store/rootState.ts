/*
 * Describes the whole store state, one field per slice, and derives the slice names from it. The
 * imports are type-only and vanish when compiled, so this module can name the slices' types
 * without loading their code.
 */
import type { AnnotationSyncState } from '@/features/annotations/annotationSyncSlice'
import type { BookmarksState } from '@/features/annotations/bookmarks/bookmarksSlice'
import type { HighlightsState } from '@/features/annotations/highlights/highlightsSlice'
import type { NotesState } from '@/features/annotations/notes/notesSlice'
import type { BiblesState } from '@/features/bible/biblesSlice'
import type { CountriesState } from '@/features/catalogue/geography/countriesSlice'
import type { LanguagesState } from '@/features/catalogue/geography/languagesSlice'
import type { DecisionState } from '@/features/decision/decisionSlice'
import type { CollectionsState } from '@/features/discover/collections/collectionsSlice'
import type { AudioDownloadsState } from '@/features/downloads/audioDownloadsSlice'
import type { DownloadedChaptersState } from '@/features/downloads/downloadedChaptersSlice'
import type { DownloadsState } from '@/features/downloads/downloadsSlice'
import type { FilmsState } from '@/features/films/filmsSlice'
import type { PlansState } from '@/features/plans/plansSlice'
import type { PlayerState } from '@/features/player/playerSlice'
import type { PlaylistsState } from '@/features/playlists/playlistsSlice'
import type { SearchState } from '@/features/search/searchSlice'
import type { SessionState } from '@/features/session/sessionSlice'
import type { rtkHlxApi } from '@/services/rtkHlxApi'

import type { NetworkState } from './shared/networkSlice'
import type { QueueState } from './shared/queueSlice'
import type { AppSettings } from './shared/settingsSlice'

/** Spelled out rather than inferred from the store, since the slices' own code depends on it. */
export interface RootState {
  annotationSync: AnnotationSyncState
  bibles: BiblesState
  bookmarks: BookmarksState
  countries: CountriesState
  collections: CollectionsState
  decision: DecisionState
  downloads: DownloadsState
  audioDownloads: AudioDownloadsState
  downloadedChapters: DownloadedChaptersState
  films: FilmsState
  highlights: HighlightsState
  languages: LanguagesState
  network: NetworkState
  notes: NotesState
  plans: PlansState
  player: PlayerState
  playlists: PlaylistsState
  /**
   * `createdIds` in here belongs to the running tab: `keepTabState` retains it when the rest of
   * the queue is loaded from storage.
   */
  queue: QueueState
  search: SearchState
  /**
   * `isSameSession` compares `user.id` and `user.isUnregistered` from here. A field named
   * `apiToken` is left out when state is serialised, and the token is kept in the secrets storage
   * instead.
   */
  session: SessionState
  settings: AppSettings
  /**
   * Follows the API definition's own reducer, so `queryCacheReducer` must produce a state of this
   * same shape.
   */
  rtkHlxApi: ReturnType<typeof rtkHlxApi.reducer>
}

/**
 * Types the keep lists in the root reducer, so renaming a slice makes a stale name there a compile
 * error.
 */
export type SliceName = keyof RootState
