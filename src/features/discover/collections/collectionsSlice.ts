import { action } from '@/core/actions'
import { initialLoadedFlagState, type LoadedFlagState } from '@/core/loadedFlagState'
import type { Collection, CollectionPlaylist } from '@/core/records/collection'
import { createReducer, processReducers } from '@/core/reducerUtils'

export interface CollectionsState {
  /** What the Discover home shows; `items` is absent until the list is first filled. */
  featuredCollections: { items?: Collection[]; state: LoadedFlagState }
  /** For each My Bible, the ids of the last featured list, to rebuild it offline. */
  collectionsByBibleId: Record<string, number[]>
  /** Every collection ever received, with the My Bible of that moment. */
  collections: { items: (Collection & { bibleId: string | null })[]; state: LoadedFlagState }
  /** By collection id. */
  playlists: Record<string, { items: CollectionPlaylist[]; state: LoadedFlagState }>
}

declare module '@/core/actions' {
  interface ActionPayloads {
    FEATURED_COLLECTIONS_RESET: undefined
  }
}

export const resetFeaturedCollections = () => action('FEATURED_COLLECTIONS_RESET')

export const initialState: CollectionsState = {
  featuredCollections: { state: initialLoadedFlagState() },
  collectionsByBibleId: {},
  collections: { items: [], state: initialLoadedFlagState() },
  playlists: {},
}

export const collectionsReducer = processReducers(initialState, [
  createReducer<CollectionsState>({
    FEATURED_COLLECTIONS_RESET(collections) {
      collections.featuredCollections = initialState.featuredCollections
    },
  }),
])
