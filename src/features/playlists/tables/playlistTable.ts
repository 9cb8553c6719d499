/*
 * Applies the progress of requests about one playlist to its stored record. The function at the
 * end finds that record by `playlistId` in the user's list, so a playlist has to be in that list
 * before these reducers can change it. Requests report through a start, a success and a failure
 * action: the start sets a flag in the record's `state`, and either outcome has to clear it, or
 * the playlist would seem busy for good.
 */
import { current } from '@reduxjs/toolkit'

import type { Failure } from '@/core/failure'
import { failLoad, finishLoad, startLoad } from '@/core/loadState'
import type { Playlist, WirePlaylist, WirePlaylistItem } from '@/core/records/playlist'
import { createReducer } from '@/core/reducerUtils'
import { indexById } from '@/core/utils/indexById'

import {
  addTexts,
  countVerses,
  failUpdate,
  markRecordingMissing,
  mergeItems,
  mergePlaylist,
  startUpdate,
  type ItemTexts,
} from '../playlistRecords'
import type { PlaylistsState } from '../playlistsSlice'

export type OfPlaylist = { playlistId: string }
type Failed = OfPlaylist & { error: Failure }

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAYLIST_START: OfPlaylist
    /** Without `playlist` when the response is out of date. */
    PLAYLIST_SUCCESS: OfPlaylist & { playlist?: WirePlaylist }
    PLAYLIST_FAILED: Failed
    STORE_VERSE_SUCCESS: OfPlaylist & { texts: ItemTexts }
    /** `itemIds` is the new order, if that is what changes. */
    PLAYLIST_UPDATE_START: OfPlaylist & { itemIds?: string[] }
    /** Without `playlist` while a deletion waits in the offline queue. */
    PLAYLIST_UPDATE_SUCCESS: OfPlaylist & { playlist?: WirePlaylist }
    PLAYLIST_UPDATE_FAILED: Failed
    PLAYLIST_ITEMS_START: OfPlaylist
    PLAYLIST_ITEMS_SUCCESS: OfPlaylist & { items: WirePlaylistItem[] }
    PLAYLIST_ITEMS_FAILED: Failed
    PLAYLIST_SAVE_START: OfPlaylist
    PLAYLIST_SAVE_SUCCESS: OfPlaylist
    PLAYLIST_SAVE_FAILED: Failed
    PLAYLIST_FOLLOW_START: OfPlaylist & { follow: boolean }
    PLAYLIST_FOLLOW_SUCCESS: OfPlaylist & { follow: boolean }
    PLAYLIST_FOLLOW_FAILED: Failed & { follow: boolean }
  }
}

/**
 * Builds the reducer for actions that do nothing but switch one flag.
 */
const setBusy = (flag: 'updating' | 'saving', isBusy: boolean) => (playlist: Playlist) => {
  playlist.state[flag] = isBusy
}

export const playlistTable = createReducer<PlaylistsState, Playlist, OfPlaylist>(
  {
    PLAYLIST_START: ({ state }) => startLoad(state),
    PLAYLIST_SUCCESS(stored, { playlist }) {
      // The merge reads a plain snapshot, while `Object.assign` writes into the draft, so the
      // record keeps its place in the list.
      if (playlist) Object.assign(stored, mergePlaylist(playlist, current(stored)))
      // Runs after the merge, which could bring back the loading state from the snapshot. It also
      // runs without a playlist, so an outdated response still ends the loading.
      finishLoad(stored.state)
    },
    PLAYLIST_FAILED: ({ state }, { error }) => failLoad(state, error),
    STORE_VERSE_SUCCESS: ({ items }, { texts }) => addTexts(items, texts),
    PLAYER_RECORDING_MISSING: ({ items }, { itemId }) => markRecordingMissing(items, itemId),

    PLAYLIST_UPDATE_START: (stored, { itemIds }) => startUpdate(stored, itemIds),
    PLAYLIST_UPDATE_SUCCESS(stored, { playlist }) {
      if (playlist) Object.assign(stored, mergePlaylist(playlist, current(stored)))
      stored.state.updating = false
      // Dropped after each success, with or without a playlist, so that items from before this
      // update do not linger into the next one.
      delete stored.oldItems
    },
    PLAYLIST_UPDATE_FAILED: failUpdate,

    PLAYLIST_ITEMS_START: setBusy('updating', true),
    PLAYLIST_ITEMS_SUCCESS(playlist, { items }) {
      playlist.state.updating = false
      // A page that arrived meanwhile may have brought them already.
      const stored = indexById(playlist.items)
      // Repeated items are left out here, so the list and the total below count each of them once.
      const added = mergeItems(items).filter(({ id }) => !stored.has(id))
      playlist.items.push(...added)
      playlist.verses = countVerses(playlist.items)
      // Only the added items count, on top of the stored total. With a total of 120 and items of
      // 30 and 45, of which the first is already stored, the result is 165. A missing total counts
      // as 0.
      playlist.totalDuration = added.reduce(
        (sum, { duration }) => sum + duration,
        playlist.totalDuration ?? 0,
      )
    },
    PLAYLIST_ITEMS_FAILED: setBusy('updating', false),

    PLAYLIST_SAVE_START: setBusy('saving', true),
    PLAYLIST_SAVE_SUCCESS(playlist) {
      // Only a success ends the draft and drops the temporary items. A failed save clears just the
      // flag, so both are still there for another try.
      playlist.state.saving = false
      playlist.draft = false
      delete playlist.temporaryItems
    },
    PLAYLIST_SAVE_FAILED: setBusy('saving', false),

    PLAYLIST_FOLLOW_START(playlist, { follow }) {
      playlist.state.following = true
      // Set before the server answers, so the change shows at once.
      playlist.following = follow
    },
    PLAYLIST_FOLLOW_SUCCESS(playlist, { follow }) {
      playlist.state.following = false
      playlist.following = follow
    },
    PLAYLIST_FOLLOW_FAILED(playlist, { follow }) {
      playlist.state.following = false
      // `follow` is what was asked for, so its opposite is the earlier value: when following
      // fails, `follow` is true and `following` goes back to false.
      playlist.following = !follow
    },
  },
  ({ USER }, { playlistId }) => USER.playlists.find(({ id }) => id === playlistId),
)
