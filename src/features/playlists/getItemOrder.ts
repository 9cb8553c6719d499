import { reconcileOrder } from '@/core/utils/reconcileOrder'
import type { Api } from '@/services/api'

export interface ItemChanges {
  /** The loaded items that stay, in their new order. */
  itemIds?: string[]
  deletedIds?: string[]
}

/** The new order of the items of a playlist or plan's day, as the service takes it. */
export async function getItemOrder(
  api: Api,
  playlistId: string,
  { itemIds, deletedIds }: ItemChanges,
) {
  const { items } = await api.playlistGet(playlistId)
  // The service would take an empty order for the deletion of all items.
  if (!items) throw new Error("The response does not hold the playlist's passages")
  return reconcileOrder(items, itemIds, deletedIds).join(',') || '-1'
}
