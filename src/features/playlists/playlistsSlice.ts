import { action } from '@/core/actions'
import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Playlist } from '@/core/records/playlist'
import { createReducer, processReducers } from '@/core/reducerUtils'

export interface PlaylistList {
  playlists: Playlist[]
  state: EditableListState
}

export interface PlaylistsState {
  USER: PlaylistList
  FEATURED: PlaylistList
  /** The playlist that the player is playing; null while it plays a plan day. */
  currentPlaylistId: string | null
  /** Set by a creation or translation, until a screen has navigated to it. */
  lastCreatedPlaylistId: string | null
  lastTranslatedId: string | null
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
  lastCreatedPlaylistId: null,
  lastTranslatedId: null,
}

export const playlistsReducer = processReducers(initialState, [
  createReducer<PlaylistsState>({
    FEATURED_PLAYLISTS_RESET(playlists) {
      playlists.FEATURED = emptyPlaylistList()
    },
    PLAYER_PLAYLIST_SUCCESS(playlists, { playlistId = null }) {
      playlists.currentPlaylistId = playlistId
    },
  }),
])
