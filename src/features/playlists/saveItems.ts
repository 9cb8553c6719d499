import { inTurn } from '@/core/utils/inTurn'
import { reconcileOrder } from '@/core/utils/reconcileOrder'
import type { Api } from '@/services/api'

export interface ItemChanges {
  /** The loaded items that stay, in their new order. */
  itemIds?: string[]
  deletedIds?: string[]
}

/** Saves the order of the items of a playlist or plan's day, and deletes some of them. */
export const saveItems = (api: Api, playlistId: string, { itemIds, deletedIds }: ItemChanges) =>
  inTurn(`playlists/${playlistId}/`, async () => {
    const { items } = await api.playlistGet(playlistId)
    // The service would take an empty order for the deletion of all items.
    if (!items) throw new Error("The response does not hold the playlist's passages")
    const order = reconcileOrder(items, itemIds, deletedIds).join(',')
    return api.playlistUpdate(playlistId, { items: order || '-1' })
  })

/**
 * Saves the name or the link of a playlist or plan's day. The response holds the items too, so it has to arrive
 * before they are changed.
 */
export const saveFields = (
  api: Api,
  playlistId: string,
  fields: { name?: string; externalContent?: string },
) => inTurn(`playlists/${playlistId}/`, () => api.playlistUpdate(playlistId, fields))
