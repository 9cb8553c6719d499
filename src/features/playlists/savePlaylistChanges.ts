import type { WirePlaylist } from '@/core/records/playlist'
import { inTurn } from '@/core/utils/inTurn'
import { reconcileOrder } from '@/core/utils/reconcileOrder'
import type { Api } from '@/services/api'

export interface ItemChanges {
  /** The loaded items that stay, in their new order. */
  itemIds?: string[]
  deletedIds?: string[]
}

type Fields = Partial<Pick<WirePlaylist, 'name' | 'externalContent'>>

/**
 * Saves changes to a playlist or a plan's day: the order of its items, deletions, its name or its link. An
 * update may clear what it leaves out, so the rest goes along as the service has it.
 */
export const savePlaylistChanges = (
  api: Api,
  playlistId: string,
  { itemIds, deletedIds, ...fields }: ItemChanges & Fields,
) =>
  inTurn(`playlists/${playlistId}/`, async () => {
    const { name, externalContent, items } = await api.playlistGet(playlistId)
    // The service would take an empty order for the deletion of all items.
    if (!items) throw new Error("The response does not hold the playlist's passages")
    const order = reconcileOrder(items, itemIds, deletedIds).join(',')
    return api.playlistUpdate(playlistId, {
      name,
      externalContent,
      ...fields,
      items: order || '-1',
    })
  })
