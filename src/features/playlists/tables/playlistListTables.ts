/*
 * Keeps the stored lists of playlists up to date. One table handles pages, for the list that the
 * request's `type` selects, and merges what arrives with what is stored. The other handles single
 * playlists that are added, marked or removed, mainly in the user's list. The reducers change
 * Immer drafts in place, and the declaration merges their payloads into the shared
 * `ActionPayloads`, which ties each action name to its data.
 */
import { current } from '@reduxjs/toolkit'

import { DataRetrievalTypes } from '@/core/appTypes'
import { failPage, finishPage, startPage } from '@/core/editableListState'
import type { Failure } from '@/core/failure'
import { setDeleting, type PageMeta } from '@/core/loadState'
import type { CandidateItem, Playlist, WirePlaylist } from '@/core/records/playlist'
import { createReducer } from '@/core/reducerUtils'
import { indexById } from '@/core/utils/indexById'
import { uniqueBy } from '@/core/utils/uniqueBy'

import { mergePlaylist } from '../playlistRecords'
import type { PlaylistList, PlaylistListType, PlaylistsState } from '../playlistsSlice'

export type PageRequest = { type: PlaylistListType; retrievalType: DataRetrievalTypes }

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAYLISTS_START: PageRequest
    /** A first page replaces the list, apart from `keptIds`. */
    PLAYLISTS_SUCCESS: PageRequest & {
      playlists: WirePlaylist[]
      meta: PageMeta
      keptIds: string[]
    }
    PLAYLISTS_FAILED: PageRequest & { error: Failure }
    /** Adds a playlist from another list to the user's list, where the player looks for it. */
    PLAYLIST_STORE: { playlist: WirePlaylist }
    PLAYLIST_CREATE_START: undefined
    PLAYLIST_CREATE_SUCCESS: { playlist: WirePlaylist; temporaryItems?: CandidateItem[] }
    PLAYLIST_CREATE_FAILED: { error: Failure }
    PLAYLIST_DELETE_START: { ids: string[] }
    PLAYLIST_DELETE_SUCCESS: { ids: string[] }
    PLAYLIST_DELETE_FAILED: { ids: string[]; error: Failure }
  }
}

export const listTable = createReducer<PlaylistsState, PlaylistList, PageRequest>(
  {
    PLAYLISTS_START: ({ state }, request) => startPage(state, request),
    PLAYLISTS_SUCCESS(list, { playlists, keptIds, ...response }) {
      // If the response no longer counts, the rows must stay exactly as they are.
      if (!finishPage(list.state, response)) return

      const isNext = response.retrievalType === DataRetrievalTypes.NEXT_PAGE
      // `current` takes a plain snapshot of the draft, so that the merge does not pass draft
      // proxies on. The keys are strings, hence the `String(entry.id)` in the lookup.
      const stored = indexById(current(list.playlists))
      const page = playlists.map((entry) => mergePlaylist(entry, stored.get(String(entry.id))))
      const onPage = indexById(page)
      // With 1, 2, 3 stored and a page of 3, 4, a next page keeps 1 and 2, giving 1, 2, 3, 4. A
      // first page with `keptIds` of 1 gives 1, 3, 4.
      const kept = list.playlists.filter(
        ({ id }) => !onPage.has(id) && (isNext || keptIds.includes(id)),
      )
      // `kept` and `page` share no id, so this matters only for an id that occurs twice within one
      // of them.
      list.playlists = uniqueBy([...kept, ...page], ({ id }) => id)
    },
    PLAYLISTS_FAILED: ({ state }, failure) => failPage(state, failure),
  },
  (slice, { type }) => slice[type],
)

/**
 * A playlist that is already stored is left alone, so repeated actions add no second row. A new
 * one goes to the front, and `more` overrides the merged fields.
 */
function addIfNew({ playlists }: PlaylistList, received: WirePlaylist, more?: Partial<Playlist>) {
  if (playlists.some(({ id }) => id === String(received.id))) return
  playlists.unshift({ ...mergePlaylist(received), ...more })
}

function remove(list: PlaylistList, ids: string[]) {
  list.playlists = list.playlists.filter(({ id }) => !ids.includes(id))
}

/** Another device has deleted it. */
function removeIfGone(
  { USER, FEATURED }: PlaylistsState,
  { playlistId, error }: { playlistId: string; error: Failure },
) {
  // Both lists can hold the same playlist, so it leaves both. After any other error it may still
  // exist, and stays.
  if (error.code === 404) for (const list of [USER, FEATURED]) remove(list, [playlistId])
}

/** How playlists enter and leave the user's list, other than by a page. */
export const membershipTable = createReducer<PlaylistsState>({
  PLAYLIST_STORE: ({ USER }, { playlist }) => addIfNew(USER, playlist),
  PLAYLIST_SUCCESS({ USER }, { playlist }) {
    if (playlist) addIfNew(USER, playlist)
  },
  PLAYLIST_FAILED: removeIfGone,
  PLAYLIST_ITEMS_FAILED: removeIfGone,

  PLAYLIST_CREATE_SUCCESS({ USER }, { playlist, temporaryItems }) {
    addIfNew(USER, playlist, { temporaryItems })
  },

  // The rows stay in the list while the request runs and are merely marked, so a failure only has
  // to clear the mark.
  PLAYLIST_DELETE_START: ({ USER }, { ids }) => setDeleting(USER.playlists, ids, true),
  PLAYLIST_DELETE_FAILED: ({ USER }, { ids }) => setDeleting(USER.playlists, ids, false),
  PLAYLIST_DELETE_SUCCESS: ({ USER }, { ids }) => remove(USER, ids),
})
