import type { NewItem } from '@/core/records/playlist'

import { path } from '../urls'
import { requestAsUser, type ApiOptions, type GetApiToken } from '../requests'

/** The service's number, which the store keeps as a string. */
export type Id = number | string

export type Translation = { bibleId: string; showDetails: boolean }

type NewPlaylist = {
  name: string
  items?: NewItem[]
  draft?: boolean
  externalContent?: string | null
}

type SentPlaylist = {
  name: string
  externalContent?: string | null
  /** The ids of the items that stay, in their new order, joined by ","; "-1" for none. */
  items: string
}

export function playlistFunctions(getApiToken: GetApiToken, options?: ApiOptions) {
  const send = requestAsUser(getApiToken, { tokenFirst: true, ...options })
  const sendTokenLast = requestAsUser(getApiToken, options)

  return {
    playlistsGet: (params: { page: number; featured: boolean; iso?: string }) =>
      send({ schema: 'playlists', path: 'playlists', params }),

    playlistGet: (id: Id) =>
      sendTokenLast({
        schema: 'playlist',
        path: path`playlists/${id}`,
        params: { showText: true },
      }),

    playlistCreate: (playlist: NewPlaylist) =>
      send({ schema: 'playlist', method: 'POST', path: 'playlists', body: playlist }),

    playlistUpdate: (id: Id, playlist: SentPlaylist) =>
      send({ schema: 'playlist', method: 'PUT', path: path`playlists/${id}`, body: playlist }),

    playlistUpdateItems: (id: Id, items: NewItem[]) =>
      send({
        schema: 'playlistItems',
        method: 'POST',
        path: path`playlists/${id}/item`,
        body: items,
      }),

    playlistDelete: (id: Id) => send({ method: 'DELETE', path: path`playlists/${id}` }),

    playlistFollow: ({ playlistId, follow }: { playlistId: Id; follow: boolean }) =>
      send({ method: 'POST', path: path`playlists/${playlistId}/follow`, params: { follow } }),

    playlistSave: (id: Id, params: { draft: boolean }) =>
      sendTokenLast({ method: 'POST', path: path`playlists/${id}/draft`, params }),

    playlistTranslate: ({ id }: { id: Id }, params: Translation) =>
      send({ schema: 'playlist', path: path`playlists/${id}/translate`, params }),

    playlistCompleteItem: (itemId: Id) =>
      send({ method: 'POST', path: path`playlists/item/${itemId}/complete`, suppressDialog: true }),
  }
}
