import type { PlaylistItem } from '@/core/records/playlist'
import { reconcileOrder } from '@/core/utils/reconcileOrder'
import type { Api } from '@/services/api'

/** The new order of the items of a playlist or plan's day, as the service takes it. */
export async function getItemOrder(
  api: Api,
  playlistId: string,
  itemIds: string[],
  loaded: PlaylistItem[] | undefined,
) {
  const { items } = await api.playlistGet(playlistId)
  return reconcileOrder(itemIds, loaded, items).join(',') || '-1'
}
