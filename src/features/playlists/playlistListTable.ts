import { current } from '@reduxjs/toolkit'

import { DataRetrievalTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import { failLoad, finishLoad, startLoad, type PageMeta } from '@/core/loadState'
import type { WirePlaylist } from '@/core/records/playlist'
import { createReducer } from '@/core/reducerUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'

import { indexById, receivePlaylist } from './playlistRecords'
import type { PlaylistList, PlaylistListType, PlaylistsState } from './playlistsSlice'

export type PageRequest = { type: PlaylistListType; retrievalType: DataRetrievalTypes }

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAYLISTS_START: PageRequest
    /** Drafts and `keptIds` stay even when a first page does not list them. */
    PLAYLISTS_SUCCESS: PageRequest & {
      playlists: WirePlaylist[]
      meta: PageMeta
      keptIds: string[]
    }
    PLAYLISTS_FAILED: PageRequest & { error: Failure }
  }
}

const IDLE = { loadingMore: false, refreshing: false }

export const hasMorePages = ({ state: { meta } }: PlaylistList) =>
  (meta.lastPage ?? 0) > meta.currentPage

/** After a removal the service's pages shift, so the next one would skip a playlist. */
export function stepBackOnePage(list: PlaylistList) {
  if (hasMorePages(list) && list.state.meta.currentPage > 0) list.state.meta.currentPage--
}

export const playlistListTable = createReducer<PlaylistsState, PlaylistList, PageRequest>(
  {
    PLAYLISTS_START({ state }, { retrievalType }) {
      startLoad(state)
      state.loading = retrievalType === DataRetrievalTypes.INITIAL_PAGE
      state.refreshing = retrievalType === DataRetrievalTypes.REFRESH
      state.loadingMore = retrievalType === DataRetrievalTypes.NEXT_PAGE
    },
    PLAYLISTS_SUCCESS(list, { retrievalType, playlists, meta, keptIds }) {
      const stored = current(list.playlists)
      const storedById = indexById(stored)
      const page = playlists.map((entry) =>
        receivePlaylist(entry, storedById.get(String(entry.id))),
      )
      const pageById = indexById(page)
      const merged =
        retrievalType === DataRetrievalTypes.NEXT_PAGE
          ? [...stored.map((entry) => pageById.get(entry.id) ?? entry), ...page]
          : [...page, ...stored.filter(({ id, draft }) => draft || keptIds.includes(id))]
      list.playlists = uniqueBy(merged, ({ id }) => id)
      finishLoad(list.state)
      Object.assign(list.state, IDLE, { meta })
    },
    PLAYLISTS_FAILED({ state }, { error }) {
      failLoad(state, error)
      Object.assign(state, IDLE)
    },
  },
  (slice, { type }) => slice[type],
)
