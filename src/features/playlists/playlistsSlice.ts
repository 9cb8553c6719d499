import { action } from '@/core/actions'
import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Playlist } from '@/core/records/playlist'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { listTable, membershipTable } from './tables/playlistListTables'
import { playlistTable } from './tables/playlistTable'

export type PlaylistListType = 'USER' | 'FEATURED'

export interface PlaylistList {
  playlists: Playlist[]
  state: EditableListState
}

export interface PlaylistsState {
  /** Own and followed playlists, drafts, and any other that has been opened. */
  USER: PlaylistList
  FEATURED: PlaylistList
  /** The playlist that the player is playing; null while it plays a plan day. */
  currentPlaylistId: string | null
}

declare module '@/core/actions' {
  interface ActionPayloads {
    FEATURED_PLAYLISTS_RESET: undefined
  }
}

export const resetFeaturedPlaylists = () => action('FEATURED_PLAYLISTS_RESET')

const emptyPlaylistList = (): PlaylistList => ({ playlists: [], state: initialEditableListState() })

export const initialState: PlaylistsState = {
  USER: emptyPlaylistList(),
  FEATURED: emptyPlaylistList(),
  currentPlaylistId: null,
}

export const playlistsReducer = processReducers(initialState, [
  listTable,
  playlistTable,
  membershipTable,
  createReducer<PlaylistsState>({
    FEATURED_PLAYLISTS_RESET(playlists) {
      playlists.FEATURED = emptyPlaylistList()
    },
    PLAYER_PLAYLIST_SUCCESS(playlists, { playlistId = null }) {
      playlists.currentPlaylistId = playlistId
    },
  }),
])
