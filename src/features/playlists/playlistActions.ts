import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import { toFailure, type Failure } from '@/core/failure'
import type { CandidateItem, NewItem, WirePlaylist } from '@/core/records/playlist'
import { createThunk, type AppThunk } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { getVerseDownload } from '@/features/downloads/downloadSelectors'
import { readTextVerse } from '@/features/downloads/files/readTextVerse'
import { toVerseRange } from '@/features/downloads/requests/passageItems'
import { playerReset } from '@/features/player/playerActions'
import type { RootState } from '@/store/rootState'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'

import { getOpenPlaylistIds } from './openPlaylists'
import type { PageRequest } from './playlistListTable'
import { mapTranslatedItems } from './playlistRecords'
import { getPlayingPlaylistId, getUserPlaylist } from './playlistSelectors'
import type { Follow, OfPlaylist } from './playlistTable'

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    deletePlaylist: string
  }
}

/** A playlist's `filterValue` in the offline queue, where a bare id could also be a note's. */
const getQueueKey = (playlistId: string) => `playlist-${playlistId}`

const isDeletionQueued = ({ queue }: RootState, playlistId: string) =>
  queue.actions.some(({ filterValue }) => filterValue === getQueueKey(playlistId))

const getStoredIds = ({ playlists }: RootState) => playlists.USER.playlists.map(({ id }) => id)

export const getPlaylists = createThunk({
  async onStart({ type, retrievalType }: PageRequest, { api, getState }) {
    const before = getState()
    const isNext = retrievalType === DataRetrievalTypes.NEXT_PAGE
    const page = isNext ? before.playlists[type].state.meta.currentPage + 1 : 1
    if (type === 'FEATURED') {
      const iso = before.settings.displayLanguageLocale
      const { data, ...meta } = await api.playlistsGet({ page, featured: true, iso })
      return { playlists: data, meta, keptIds: [] }
    }

    const { data, ...meta } = await api.playlistsGet({ page, featured: false })
    // The page may predate what was created or deleted while it was on its way.
    const now = getState()
    const isDeleted = (id: string) =>
      isDeletionQueued(before, id) ||
      isDeletionQueued(now, id) ||
      (getUserPlaylist(before, id) && !getUserPlaylist(now, id))
    const inUse = [...getOpenPlaylistIds(), getPlayingPlaylistId(now)]
    return {
      playlists: data.filter(({ id }) => !isDeleted(String(id))),
      meta,
      keptIds: getStoredIds(now).filter((id) => inUse.includes(id) || !getUserPlaylist(before, id)),
    }
  },
  actions: [
    (request) => action('PLAYLISTS_START', request),
    (page, request) => action('PLAYLISTS_SUCCESS', { ...request, ...page }),
    (error, request) => action('PLAYLISTS_FAILED', { ...request, error }),
  ],
})

/** Loads a playlist with its texts. */
export const getPlaylist = createThunk({
  async onStart(playlistId: string, { api, getState }) {
    const before = getUserPlaylist(getState(), playlistId)
    const playlist = await api.playlistGet(playlistId)
    // The response may predate a press of Follow or Save.
    const now = getUserPlaylist(getState(), playlistId)
    return {
      ...playlist,
      ...(now?.following !== before?.following && { following: now?.following }),
      ...(now?.draft !== before?.draft && { draft: now?.draft }),
    }
  },
  actions: [
    (playlistId) => action('PLAYLIST_START', { playlistId }),
    (playlist, playlistId) => action('PLAYLIST_SUCCESS', { playlistId, playlist }),
    (error, playlistId) => action('PLAYLIST_FAILED', { playlistId, error }),
  ],
})

/** Fills in the missing texts of a playlist from the downloads. */
export const storeVerseTexts =
  (playlistId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    for (const item of getUserPlaylist(getState(), playlistId)?.items ?? []) {
      const range = toVerseRange(item)
      if (item.verseText !== undefined || !getVerseDownload(getState(), range)?.text) continue
      const content = await readTextVerse(range).catch((error: unknown) =>
        log('Passage not read', error),
      )
      if (content) dispatch(action('STORE_VERSE_SUCCESS', { playlistId, itemId: item.id, content }))
    }
  }

type Created = { playlist: WirePlaylist; temporaryItems?: CandidateItem[] }

const creationActions = [
  () => action('PLAYLIST_CREATE_START'),
  (created: Created) => action('PLAYLIST_CREATE_SUCCESS', created),
  (error: Failure) => action('PLAYLIST_CREATE_FAILED', { error }),
] as const

export const createPlaylist = createThunk({
  onStart: async (playlist: { name: string; items?: NewItem[] }, { api }): Promise<Created> => ({
    playlist: await api.playlistCreate(playlist),
  }),
  actions: [...creationActions],
})

export interface Draft {
  name: string
  /** Those without audio are shown, but are not sent. A verse of 0 means the whole chapter. */
  candidates: CandidateItem[]
}

export const createDraftPlaylist = createThunk({
  async onStart({ name, candidates }: Draft, { api }): Promise<Created> {
    const items = candidates
      .filter(({ hasAudio }) => hasAudio)
      .map((item) => ({
        ...item,
        verseStart: item.verseStart || null,
        verseEnd: item.verseEnd || null,
      }))
    const playlist = await api.playlistCreate({ name, draft: true, items })
    // The service completes each passage, after which only its position identifies it.
    const created = playlist.items?.length === items.length ? [...playlist.items] : []
    const temporaryItems = candidates.map((item) => (item.hasAudio && created.shift()) || item)
    return { playlist, temporaryItems }
  },
  actions: [...creationActions],
})

/** Makes a draft copy of the playlist in another Bible. */
export const translatePlaylist = createThunk({
  async onStart(params: OfPlaylist & { bibleId: string }, { api, getState }): Promise<Created> {
    const { playlistId: id, bibleId } = params
    const playlist = await api.playlistTranslate({ id }, { bibleId, showDetails: true })
    const source = getUserPlaylist(getState(), id)?.items ?? []
    return { playlist, temporaryItems: mapTranslatedItems(source, playlist.items) }
  },
  actions: [...creationActions],
})

export const savePlaylist = createThunk({
  onStart: (playlistId: string, { api }) => api.playlistSave(playlistId, { draft: false }),
  actions: [
    (playlistId) => action('PLAYLIST_SAVE_START', { playlistId }),
    (_, playlistId) => action('PLAYLIST_SAVE_SUCCESS', { playlistId }),
    (error, playlistId) => action('PLAYLIST_SAVE_FAILED', { playlistId, error }),
  ],
})

export const followPlaylist = createThunk({
  onStart: (params: Follow, { api }) => api.playlistFollow(params),
  actions: [
    (params) => action('PLAYLIST_FOLLOW_START', params),
    (_, params) => action('PLAYLIST_FOLLOW_SUCCESS', params),
    (error, params) => action('PLAYLIST_FOLLOW_FAILED', { ...params, error }),
  ],
})

/** `itemIds` are the items that stay, in their new order. The service deletes all others. */
type Changes = OfPlaylist & ({ name: string } | { itemIds: string[] })

export const updatePlaylist = createThunk({
  onStart: (changes: Changes, { api }) =>
    api.playlistUpdate(
      changes.playlistId,
      'name' in changes ? { name: changes.name } : { items: changes.itemIds.join(',') || '-1' },
    ),
  actions: [
    ({ playlistId }) => action('PLAYLIST_UPDATE_START', { playlistId }),
    (playlist, { playlistId }) => action('PLAYLIST_UPDATE_SUCCESS', { playlistId, playlist }),
    (error, { playlistId }) => action('PLAYLIST_UPDATE_FAILED', { playlistId, error }),
  ],
})

export const addToPlaylist = createThunk({
  onStart: async ({ playlistId, item }: OfPlaylist & { item: NewItem | NewItem[] }, { api }) =>
    [await api.playlistUpdateItems(playlistId, item)].flat(),
  actions: [
    ({ playlistId }) => action('PLAYLIST_ITEMS_START', { playlistId }),
    (items, { playlistId }) => action('PLAYLIST_ITEMS_SUCCESS', { playlistId, items }),
    (error, { playlistId }) => action('PLAYLIST_ITEMS_FAILED', { playlistId, error }),
  ],
})

export const deletePlaylist = createThunk({
  async onStart(playlistId: string, { api, dispatch, getState }) {
    const filterValue = getQueueKey(playlistId)
    if (mustQueue(getState(), filterValue)) {
      dispatch(addActionToQueue({ action: 'deletePlaylist', args: [playlistId], filterValue }))
    } else {
      await api.playlistDelete(playlistId).catch((error: unknown) => {
        if (toFailure(error).code !== 404) throw error
      })
    }
    if (getPlayingPlaylistId(getState()) === playlistId) dispatch(playerReset())
  },
  actions: [
    (playlistId) => action('PLAYLIST_DELETE_START', { playlistId }),
    (_, playlistId) => action('PLAYLIST_DELETE_SUCCESS', { playlistId }),
    (error, playlistId) => action('PLAYLIST_DELETE_FAILED', { playlistId, error }),
  ],
})
