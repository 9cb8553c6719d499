import type {
  CandidateItem,
  PlaylistItemText,
  WirePlaylist,
  WirePlaylistItem,
} from '@/core/records/playlist'

import { path } from '../addresses'
import { askAsUser, type FlatListResponse, type GetApiToken } from '../requests'

/** The service's number, which the store keeps as a string. */
export type Id = number | string

export type Translation = { bibleId: string; showDetails: boolean }

type NewPlaylist = {
  name: string
  items?: CandidateItem[]
  draft?: boolean
  externalContent?: string | null
}

type PlaylistChanges = {
  name?: string
  externalContent?: string | null
  /** The ids of the items that stay, in their new order, joined by ","; "-1" for none. */
  items?: string
}

export function playlistFunctions(getApiToken: GetApiToken) {
  const ask = askAsUser(getApiToken, { tokenFirst: true })
  const askTokenLast = askAsUser(getApiToken)

  return {
    playlistsGet: (params: { page: number; featured: boolean; iso?: string }) =>
      ask<FlatListResponse<WirePlaylist>>({ path: 'playlists', params }),

    playlistGet: (id: Id) =>
      askTokenLast<WirePlaylist>({ path: path`playlists/${id}`, params: { showText: true } }),

    playlistCreate: (playlist: NewPlaylist) =>
      ask<WirePlaylist>({ method: 'POST', path: 'playlists', body: playlist }),

    playlistUpdate: (id: Id, changes: PlaylistChanges) =>
      ask<WirePlaylist>({ method: 'PUT', path: path`playlists/${id}`, body: changes }),

    /** Adds one item or an array of them, and returns the same shape. */
    playlistUpdateItems: <Items extends CandidateItem | CandidateItem[]>(id: Id, items: Items) =>
      ask<Items extends unknown[] ? WirePlaylistItem[] : WirePlaylistItem>({
        method: 'POST',
        path: path`playlists/${id}/item`,
        body: items,
      }),

    playlistDelete: (id: Id) => ask({ method: 'DELETE', path: path`playlists/${id}` }),

    playlistFollow: ({ playlistId, follow }: { playlistId: Id; follow: boolean }) =>
      ask({ method: 'POST', path: path`playlists/${playlistId}/follow`, params: { follow } }),

    playlistSave: (id: Id, params: { draft: boolean }) =>
      askTokenLast<WirePlaylist>({ method: 'POST', path: path`playlists/${id}/draft`, params }),

    playlistTranslate: ({ id }: { id: Id }, params: Translation) =>
      ask<WirePlaylist>({ path: path`playlists/${id}/translate`, params }),

    playlistCompleteItem: (itemId: Id) =>
      ask({ method: 'POST', path: path`playlists/item/${itemId}/complete` }),

    verseTextGet: (itemId: Id) =>
      ask<PlaylistItemText>({ path: path`playlists/item/${itemId}/text` }),
  }
}
