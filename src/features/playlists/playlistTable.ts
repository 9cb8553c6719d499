import { current } from '@reduxjs/toolkit'

import type { Failure } from '@/core/failure'
import { failLoad, finishLoad, startLoad } from '@/core/loadState'
import type {
  Playlist,
  PlaylistItemText,
  WirePlaylist,
  WirePlaylistItem,
} from '@/core/records/playlist'
import { createReducer } from '@/core/reducerUtils'

import { countVerses, indexById, mergeItems, receivePlaylist } from './playlistRecords'
import type { PlaylistsState } from './playlistsSlice'

export type OfPlaylist = { playlistId: string }
type Failed = OfPlaylist & { error: Failure }
type Received = OfPlaylist & { playlist: WirePlaylist }
export type Follow = OfPlaylist & { follow: boolean }

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAYLIST_START: OfPlaylist
    PLAYLIST_SUCCESS: Received
    PLAYLIST_FAILED: Failed
    /** The downloaded text of an item. */
    STORE_VERSE_SUCCESS: OfPlaylist & { itemId: string; content: PlaylistItemText }
    PLAYLIST_UPDATE_START: OfPlaylist
    PLAYLIST_UPDATE_SUCCESS: Received
    PLAYLIST_UPDATE_FAILED: Failed
    PLAYLIST_ITEMS_START: OfPlaylist
    PLAYLIST_ITEMS_SUCCESS: OfPlaylist & { items: WirePlaylistItem[] }
    PLAYLIST_ITEMS_FAILED: Failed
    PLAYLIST_SAVE_START: OfPlaylist
    PLAYLIST_SAVE_SUCCESS: OfPlaylist
    PLAYLIST_SAVE_FAILED: Failed
    PLAYLIST_FOLLOW_START: Follow
    PLAYLIST_FOLLOW_SUCCESS: Follow
    PLAYLIST_FOLLOW_FAILED: Follow & Failed
  }
}

const setFlag =
  (flag: 'updating' | 'saving' | 'following' | 'deleting', value: boolean) =>
  ({ state }: Playlist) => {
    state[flag] = value
  }

function receive(stored: Playlist, playlist: WirePlaylist) {
  const { state, ...fields } = receivePlaylist(playlist, current(stored))
  Object.assign(stored, fields)
}

export const playlistTable = createReducer<PlaylistsState, Playlist, OfPlaylist>(
  {
    PLAYLIST_START: ({ state }) => startLoad(state),
    PLAYLIST_SUCCESS(stored, { playlist }) {
      receive(stored, playlist)
      finishLoad(stored.state)
    },
    PLAYLIST_FAILED: ({ state }, { error }) => failLoad(state, error),
    STORE_VERSE_SUCCESS({ items }, { itemId, content }) {
      const item = items.find(({ id }) => id === itemId)
      if (item) Object.assign(item, { verseText: content.text, itemTimestamps: content.timestamps })
    },

    PLAYLIST_UPDATE_START: setFlag('updating', true),
    PLAYLIST_UPDATE_SUCCESS(stored, { playlist }) {
      receive(stored, playlist)
      stored.state.updating = false
    },
    PLAYLIST_UPDATE_FAILED: setFlag('updating', false),

    PLAYLIST_ITEMS_START: setFlag('updating', true),
    PLAYLIST_ITEMS_SUCCESS(playlist, { items }) {
      // A reload may have brought them already.
      const known = indexById(playlist.items)
      const added = mergeItems(items).filter(({ id }) => !known.has(id))
      playlist.items.push(...added)
      playlist.verses = countVerses(playlist.items)
      playlist.totalDuration = playlist.items.reduce((sum, { duration }) => sum + duration, 0)
      playlist.state.updating = false
    },
    PLAYLIST_ITEMS_FAILED: setFlag('updating', false),

    PLAYLIST_SAVE_START: setFlag('saving', true),
    PLAYLIST_SAVE_SUCCESS(playlist) {
      playlist.state.saving = false
      playlist.draft = false
      delete playlist.temporaryItems
    },
    PLAYLIST_SAVE_FAILED: setFlag('saving', false),

    PLAYLIST_FOLLOW_START(playlist, { follow }) {
      playlist.state.following = true
      playlist.following = follow
    },
    PLAYLIST_FOLLOW_SUCCESS(playlist, { follow }) {
      playlist.state.following = false
      playlist.following = follow
    },
    PLAYLIST_FOLLOW_FAILED(playlist, { follow }) {
      playlist.state.following = false
      playlist.following = !follow
    },

    PLAYLIST_DELETE_START: setFlag('deleting', true),
    PLAYLIST_DELETE_FAILED: setFlag('deleting', false),
  },
  ({ USER }, { playlistId }) => USER.playlists.find(({ id }) => id === playlistId),
)
