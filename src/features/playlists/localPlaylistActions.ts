import { action } from '@/core/actions'
import type { PlaylistItem, WirePlaylist } from '@/core/records/playlist'
import type { AppThunk } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { getVerseDownload } from '@/features/downloads/downloadSelectors'
import { readTextVerse } from '@/features/downloads/files/readTextVerse'
import { toVerseRange } from '@/features/downloads/requests/passageItems'
import type { RootState } from '@/store/rootState'

import { toWireItem, type ItemTexts } from './playlistRecords'
import { getUserPlaylist } from './playlistSelectors'

function findListed(state: RootState, playlistId: string): WirePlaylist | undefined {
  const featured = state.playlists.FEATURED.playlists.find(({ id }) => id === playlistId)
  if (featured)
    return { ...featured, id: Number(playlistId), items: featured.items.map(toWireItem) }
  return (
    Object.values(state.collections.playlists)
      .flatMap((collection) => collection?.items ?? [])
      .find((entry) => String(entry.playlistId) === playlistId)?.details ?? undefined
  )
}

/** Adds a featured or collection playlist to the user's, so that it opens at once, also offline. */
export const storeListedPlaylist =
  (playlistId: string): AppThunk =>
  (dispatch, getState) => {
    if (getUserPlaylist(getState(), playlistId)) return
    const playlist = findListed(getState(), playlistId)
    if (playlist) dispatch(action('PLAYLIST_STORE', { playlist }))
  }

/** The items without text whose text is downloaded. */
export const getItemsToRead = (state: RootState, items: PlaylistItem[] = []) =>
  items.filter(
    (item) => item.verseText === undefined && getVerseDownload(state, toVerseRange(item))?.text,
  )

export async function readItemTexts(items: PlaylistItem[]) {
  const texts: ItemTexts = {}
  for (const item of items) {
    const content = await readTextVerse(toVerseRange(item)).catch((error: unknown) =>
      log('Passage text not read', error),
    )
    if (content) texts[item.id] = content
  }
  return texts
}

/** Gives the playlist's items their downloaded texts. */
export const storeVerseText =
  (playlistId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const items = getItemsToRead(getState(), getUserPlaylist(getState(), playlistId)?.items)
    dispatch(action('STORE_VERSE_SUCCESS', { playlistId, texts: await readItemTexts(items) }))
  }
