import type { CollectionPlaylist } from '@/core/records/collection'
import { uniqueBy } from '@/core/utils/uniqueBy'

/**
 * Stored records keep their order, and new ones follow. Those that were not received are dropped.
 */
function mergeById<Item>(
  stored: Item[],
  received: Item[],
  getId: (item: Item) => number | string,
  merge: (stored: Item, received: Item) => Item,
) {
  const getKey = (item: Item) => String(getId(item))
  const receivedByKey = new Map(received.map((item) => [getKey(item), item]))
  const merged = stored.flatMap((item) => {
    const counterpart = receivedByKey.get(getKey(item))
    return counterpart ? [merge(item, counterpart)] : []
  })
  return uniqueBy([...merged, ...received], getKey)
}

function mergeDetails({ details: stored }: CollectionPlaylist, { details }: CollectionPlaylist) {
  if (!stored || !details) return stored ?? details
  if (!details.items) return { ...details, ...stored }
  const items = mergeById(
    stored.items ?? [],
    details.items,
    ({ id }) => id,
    (storedItem, item) => ({ ...item, ...storedItem }),
  )
  return { ...details, ...stored, items }
}

/** Stored fields take precedence, so that a refresh changes no passage that is downloaded. */
export const mergePlaylists = (stored: CollectionPlaylist[], received: CollectionPlaylist[]) =>
  mergeById(
    stored,
    received,
    ({ playlistId }) => playlistId,
    (held, playlist) => ({
      ...playlist,
      ...held,
      itemCount: playlist.itemCount,
      details: mergeDetails(held, playlist),
    }),
  )
