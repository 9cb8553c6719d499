import { ListItemTypes } from '@/core/appTypes'
import type { CollectionPlaylist } from '@/core/records/collection'
import type { Playlist } from '@/core/records/playlist'
import { formatDuration } from '@/core/utils/timeUtils'
import { translateText } from '@/i18n/translate'

import { isListed, mapForListItems, type Arrangement } from './mapForListItems'

/** A stored playlist, or the partial one in a search result. */
type ListedPlaylist = Pick<Playlist, 'name' | 'totalDuration' | 'draft'> &
  Partial<Pick<Playlist, 'verses' | 'state'>> & { id: string | number; items?: unknown }

type ListedCollectionPlaylist = Omit<CollectionPlaylist, 'details'> & { collectionName: string }

export type PlaylistRow = ReturnType<typeof getMappedPlaylists<Playlist>>[number]

/** Keeps the duration, which is not translated, in its order within right-to-left text. */
const LEFT_TO_RIGHT = '\u200e'

function describeLength({ verses: number = 0, totalDuration = 0 }: ListedPlaylist) {
  if (number <= 0) return ''
  const verses = translateText(number === 1 ? 'numberVerse' : 'numberVerses', { number })
  return totalDuration > 0 ? `${verses} • ${LEFT_TO_RIGHT}${formatDuration(totalDuration)}` : verses
}

export function getMappedPlaylists<Item extends ListedPlaylist>(
  playlists: readonly Item[],
  arrangement?: Arrangement<Item>,
) {
  return mapForListItems({
    ...arrangement,
    items: playlists.filter(isListed),
    toRow(playlist) {
      // These change with every load, and would re-render the row each time.
      const { items, state, ...shown } = playlist
      return {
        ...shown,
        type: ListItemTypes.PLAYLIST,
        title: playlist.name,
        description: describeLength(playlist),
      }
    },
  })
}

export function getMappedCollectionPlaylists<Item extends ListedCollectionPlaylist>(
  playlists: readonly Item[],
  filterText?: string,
) {
  return mapForListItems({
    items: playlists,
    filterText,
    toRow(playlist) {
      const { name, collectionName, itemCount } = playlist
      const unit = translateText(itemCount === 1 ? 'result' : 'results')
      return {
        ...playlist,
        type: ListItemTypes.COLLECTION_PLAYLIST,
        title: name,
        description: `${collectionName} · ${itemCount} ${unit}`,
      }
    },
  })
}
