import { action } from '@/core/actions'
import { initialEditableListState, type EditableListState } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import type { CandidateItem, Playlist, WirePlaylist } from '@/core/records/playlist'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { playlistListTable, stepBackOnePage } from './playlistListTable'
import { initialPlaylistState, isPlaylistLoaded, receivePlaylist } from './playlistRecords'
import { isRefused } from './playlistSelectors'
import { playlistTable } from './playlistTable'

export interface PlaylistList {
  playlists: Playlist[]
  state: EditableListState
}

export type PlaylistListType = 'USER' | 'FEATURED'

export interface PlaylistsState {
  /** The user's own playlists and drafts, and those of others that are followed or were opened. */
  USER: PlaylistList
  FEATURED: PlaylistList
  /** The playlist that the player is playing; null while it plays a plan day. */
  currentPlaylistId: string | null
}

declare module '@/core/actions' {
  interface ActionPayloads {
    FEATURED_PLAYLISTS_RESET: undefined
    PLAYLIST_STORE: { playlist: WirePlaylist }
    /** Also for a translated copy. */
    PLAYLIST_CREATE_START: undefined
    PLAYLIST_CREATE_SUCCESS: { playlist: WirePlaylist; temporaryItems?: CandidateItem[] }
    PLAYLIST_CREATE_FAILED: { error: Failure }
    PLAYLIST_DELETE_START: { playlistId: string }
    PLAYLIST_DELETE_SUCCESS: { playlistId: string }
    PLAYLIST_DELETE_FAILED: { playlistId: string; error: Failure }
  }
}

export const resetFeaturedPlaylists = () => action('FEATURED_PLAYLISTS_RESET')

/** Adds a playlist that another feature has loaded. A stored one stays as it is. */
export const storePlaylist = (playlist: WirePlaylist) => action('PLAYLIST_STORE', { playlist })

const emptyPlaylistList = (): PlaylistList => ({ playlists: [], state: initialEditableListState() })

export const initialState: PlaylistsState = {
  USER: emptyPlaylistList(),
  FEATURED: emptyPlaylistList(),
  currentPlaylistId: null,
}

const find = ({ playlists }: PlaylistList, playlistId: string) =>
  playlists.find(({ id }) => id === playlistId)

function putFirst(list: PlaylistList, playlist: Playlist) {
  list.playlists = [playlist, ...list.playlists.filter(({ id }) => id !== playlist.id)]
}

const sliceTable = createReducer<PlaylistsState>({
  PLAYLIST_STORE({ USER }, { playlist }) {
    const stored = find(USER, String(playlist.id))
    if (!stored || !isPlaylistLoaded(stored)) putFirst(USER, receivePlaylist(playlist, stored))
  },
  PLAYLIST_START({ USER }, { playlistId }) {
    if (!find(USER, playlistId)) putFirst(USER, initialPlaylistState(playlistId))
  },
  // Of a playlist that is gone only the error remains, for the screen that asked for it.
  PLAYLIST_FAILED({ USER }, { playlistId, error }) {
    if (isRefused(error)) putFirst(USER, initialPlaylistState(playlistId))
  },
  PLAYLIST_CREATE_START({ USER }) {
    USER.state.creating = true
  },
  PLAYLIST_CREATE_SUCCESS({ USER }, { playlist, temporaryItems }) {
    putFirst(USER, { ...receivePlaylist({ items: [], ...playlist }), temporaryItems })
    USER.state.creating = false
  },
  PLAYLIST_CREATE_FAILED({ USER }) {
    USER.state.creating = false
  },
  PLAYLIST_DELETE_SUCCESS(slice, { playlistId }) {
    slice.USER.playlists = slice.USER.playlists.filter(({ id }) => id !== playlistId)
    stepBackOnePage(slice.USER)
    if (slice.currentPlaylistId === playlistId) slice.currentPlaylistId = null
  },
  PLAYLIST_FOLLOW_SUCCESS({ USER }, { follow }) {
    if (!follow) stepBackOnePage(USER)
  },
  FEATURED_PLAYLISTS_RESET(slice) {
    slice.FEATURED = emptyPlaylistList()
  },
  PLAYER_PLAYLIST_SUCCESS(slice, { playlistId = null }) {
    slice.currentPlaylistId = playlistId
  },
})

// `sliceTable` comes first, since it adds the record that `playlistTable` then marks as loading.
export const playlistsReducer = processReducers(initialState, [
  sliceTable,
  playlistListTable,
  playlistTable,
])
