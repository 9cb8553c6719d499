import type { NewItem, PlaylistItem, WirePlaylistItem } from '@/core/records/playlist'
import { createOnce } from '@/core/utils/createOnce'
import { inTurn } from '@/core/utils/inTurn'
import type { Api } from '@/services/api'

/** The items that the service has made of these passages, if it has made one of each. */
export function findItemsOf(passages: NewItem[], items: WirePlaylistItem[] = []) {
  const found = passages.flatMap(
    ({ bookId, chapterStart, verseStart, verseEnd }) =>
      items.find(
        (item) =>
          item.bookId === bookId &&
          item.chapterStart === chapterStart &&
          // The service may add the verses of a whole chapter.
          (verseStart
            ? item.verseStart === verseStart && item.verseEnd === verseEnd
            : item.verseStart <= 1),
      ) ?? [],
  )
  return found.length === passages.length ? found : undefined
}

/** Adds passages to a playlist or to a plan's day, which has `items` already. */
export const addPassages = (
  api: Api,
  playlistId: string,
  passages: NewItem[],
  items: PlaylistItem[] = [],
) =>
  createOnce({
    content: [playlistId, passages],
    knownIds: items.map(({ id }) => id),
    // An order that is sent meanwhile would lack them, and so delete them.
    send: () =>
      inTurn(`playlists/${playlistId}/`, () => api.playlistUpdateItems(playlistId, passages)),
    async find(isNew) {
      // In turn, since the user may just have deleted what the failed attempt has added.
      const playlist = await inTurn(`playlists/${playlistId}/`, () => api.playlistGet(playlistId))
      return findItemsOf(passages, playlist.items?.filter(isNew))
    },
  })
