import { action } from '@/core/actions'
import type { Failure } from '@/core/failure'
import {
  finishFlaggedLoad,
  initialLoadedFlagState,
  startFlaggedLoad,
  type LoadedFlagState,
} from '@/core/loadedFlagState'
import { failLoad } from '@/core/loadState'
import type { Collection, CollectionPlaylist } from '@/core/records/collection'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { mergePlaylists } from './mergePlaylists'

/** Responses to any but the latest request are dropped: they may be in another language. */
type OfRequest = { requestId?: string }

declare module '@/core/actions' {
  interface ActionPayloads {
    FEATURED_COLLECTIONS_START: OfRequest
    FEATURED_COLLECTIONS_SUCCESS: OfRequest & { collections: Collection[]; bibleId: string }
    FEATURED_COLLECTIONS_FAILED: OfRequest & { error: Failure }
    FEATURED_COLLECTIONS_RESET: undefined
    OFFLINE_FEATURED_COLLECTIONS: { bibleId: string }
    COLLECTION_DETAIL_START: { id: number }
    COLLECTION_DETAIL_SUCCESS: { id: number; playlists: CollectionPlaylist[] | undefined }
    COLLECTION_DETAIL_FAILED: { id: number; error: Failure }
  }
}

export interface CollectionsState {
  /** What the Discover home shows; `items` is absent until the list is first filled. */
  featuredCollections: OfRequest & { items?: Collection[]; state: LoadedFlagState }
  /** For each My Bible, the ids of the last featured list, to rebuild it offline. */
  collectionsByBibleId: Record<string, number[]>
  /** Every collection ever received. */
  collections: { items: Collection[] }
  /** By collection id. */
  playlists: Record<string, { items: CollectionPlaylist[]; state: LoadedFlagState }>
}

export const initialState: CollectionsState = {
  featuredCollections: { state: initialLoadedFlagState() },
  collectionsByBibleId: {},
  collections: { items: [] },
  playlists: {},
}

export const resetFeaturedCollections = () => action('FEATURED_COLLECTIONS_RESET')

const featuredTable = createReducer<CollectionsState>({
  FEATURED_COLLECTIONS_START({ featuredCollections }, { requestId }) {
    featuredCollections.requestId = requestId
    startFlaggedLoad(featuredCollections.state)
  },
  FEATURED_COLLECTIONS_RESET(slice) {
    slice.featuredCollections = initialState.featuredCollections
  },
  OFFLINE_FEATURED_COLLECTIONS(slice, { bibleId }) {
    const ids = slice.collectionsByBibleId[bibleId] ?? []
    slice.featuredCollections = {
      items: ids.flatMap((id) => slice.collections.items.find((held) => held.id === id) ?? []),
      state: { ...initialLoadedFlagState(), loaded: true },
    }
  },
})

const featuredResponseTable = createReducer<CollectionsState, CollectionsState, OfRequest>(
  {
    FEATURED_COLLECTIONS_SUCCESS(slice, { collections, bibleId }) {
      slice.featuredCollections.items = collections
      finishFlaggedLoad(slice.featuredCollections.state)

      const ids = collections.map(({ id }) => id)
      const others = slice.collections.items.filter(({ id }) => !ids.includes(id))
      slice.collections.items = [...others, ...collections]
      slice.collectionsByBibleId[bibleId] = ids
    },
    FEATURED_COLLECTIONS_FAILED: ({ featuredCollections }, { error }) =>
      failLoad(featuredCollections.state, error),
  },
  (slice, { requestId }) => (slice.featuredCollections.requestId === requestId ? slice : undefined),
)

const detailTable = createReducer(
  {
    COLLECTION_DETAIL_START: ({ state }) => startFlaggedLoad(state),
    COLLECTION_DETAIL_SUCCESS(entry, { playlists }) {
      if (playlists) entry.items = mergePlaylists(entry.items, playlists)
      finishFlaggedLoad(entry.state)
    },
    COLLECTION_DETAIL_FAILED: ({ state }, { error }) => failLoad(state, error),
  },
  ({ playlists }: CollectionsState, { id }: { id: number }) =>
    (playlists[id] ??= { items: [], state: initialLoadedFlagState() }),
)

export const collectionsReducer = processReducers(initialState, [
  featuredTable,
  featuredResponseTable,
  detailTable,
])
