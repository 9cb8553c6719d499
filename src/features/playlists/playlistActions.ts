import { action } from '@/core/actions'
import { DataRetrievalTypes } from '@/core/appTypes'
import { ignoreMissing, type Failure } from '@/core/failure'
import { isOpen } from '@/core/openRecords'
import type { CandidateItem, NewItem, WirePlaylist } from '@/core/records/playlist'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import { createOnce } from '@/core/utils/createOnce'
import { getAllPages } from '@/core/utils/getAllPages'
import { playerReset } from '@/features/player/playerActions'
import type { Api } from '@/services/api'
import type { RootState } from '@/store/rootState'
import { makeWasDeleted } from '@/store/shared/makeWasDeleted'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import { getUserId } from '@/store/shared/selectors'

import { addPassages, findItemsOf } from './addPassages'
import { getWrittenFields, keepWrittenFields, matchTranslation } from './playlistRecords'
import { getPlayingPlaylistId, getUserPlaylist } from './playlistSelectors'
import { savePlaylistChanges, type ItemChanges } from './savePlaylistChanges'
import type { PageRequest } from './tables/playlistListTables'
import type { OfPlaylist } from './tables/playlistTable'

declare module '@/store/shared/queuedAction' {
  interface QueuedCalls {
    deletePlaylist: string[]
    updatePlaylist: PlaylistChanges
  }
}

/** The `filterValue` in the offline queue. The bare id could be that of a note. */
const getQueueKey = (playlistId: string) => `playlist-${playlistId}`

const wasDeleted = makeWasDeleted(getUserPlaylist, getQueueKey)

const isBeingDeleted = (id: string, before: RootState, after: RootState) =>
  getUserPlaylist(before, id)?.state.deleting || wasDeleted(id, before, after)

function getLocalChanges(id: string, before: RootState, after: RootState) {
  const isQueued = before.queue.actions.some(({ filterValue }) => filterValue === getQueueKey(id))
  return getWrittenFields(getUserPlaylist(before, id), getUserPlaylist(after, id), isQueued)
}

/** The received playlist with the changes that this device made during the request. */
const keepLocalChanges = (received: WirePlaylist, before: RootState, after: RootState) =>
  keepWrittenFields(received, getLocalChanges(String(received.id), before, after))

const getUserPages = (api: Api) =>
  getAllPages((page) => api.playlistsGet({ page, featured: false }))

/** The user's list is always loaded completely, because the device sorts and filters it. */
export const getPlaylists = createThunk({
  async onStart({ type, retrievalType }: PageRequest, { api, getState }) {
    const before = getState()
    if (type === 'FEATURED') {
      const isNext = retrievalType === DataRetrievalTypes.NEXT_PAGE
      const page = isNext ? before.playlists.FEATURED.state.meta.currentPage + 1 : 1
      const iso = before.settings.displayLanguageLocale
      const { data, ...meta } = await api.playlistsGet({ page, featured: true, iso })
      return { playlists: data, meta, keptIds: [] }
    }

    const { data, ...meta } = await getUserPages(api)
    const after = getState()
    const isInUse = (id: string) => isOpen('playlist', id) || id === getPlayingPlaylistId(after)
    const isNewer = (id: string) =>
      !getUserPlaylist(before, id) || Object.keys(getLocalChanges(id, before, after)).length > 0
    return {
      playlists: data
        .filter(({ id }) => !wasDeleted(String(id), before, after))
        .map((playlist) => keepLocalChanges(playlist, before, after)),
      meta,
      keptIds: after.playlists.USER.playlists
        .map(({ id }) => id)
        .filter((id) => isInUse(id) || isNewer(id)),
    }
  },
  actions: [
    (request) => action('PLAYLISTS_START', request),
    (page, request) => action('PLAYLISTS_SUCCESS', { ...request, ...page }),
    (error, request) => action('PLAYLISTS_FAILED', { ...request, error }),
  ],
})

/** Loads a playlist with its texts into the user's list. */
export const getPlaylist = createThunk({
  async onStart(playlistId: string, { api, getState }) {
    const before = getState()
    const playlist = await api.playlistGet(playlistId)
    const after = getState()
    if (getUserId(before) !== getUserId(after) || wasDeleted(playlistId, before, after)) return
    if (String(playlist.id) !== playlistId || !playlist.items) {
      throw new Error("The response does not hold the playlist's passages")
    }
    // Its verses are counted from the items, which this response has in full.
    return { ...keepLocalChanges(playlist, before, after), verses: undefined }
  },
  actions: [
    (playlistId) => action('PLAYLIST_START', { playlistId }),
    (playlist, playlistId) => action('PLAYLIST_SUCCESS', { playlistId, playlist }),
    (error, playlistId) => action('PLAYLIST_FAILED', { playlistId, error }),
  ],
})

type Creation = { playlist: WirePlaylist; temporaryItems?: CandidateItem[] }

const creationActions = [
  () => action('PLAYLIST_CREATE_START'),
  (creation: Creation) => action('PLAYLIST_CREATE_SUCCESS', creation),
  (error: Failure) => action('PLAYLIST_CREATE_FAILED', { error }),
] as const

export const createPlaylist = createThunk({
  async onStart(fields: { name: string; items?: NewItem[] }, { api, getState }): Promise<Creation> {
    const passages = fields.items ?? []
    const playlist = await createOnce({
      content: [getUserId(getState()), fields],
      knownIds: getState().playlists.USER.playlists.map(({ id }) => id),
      send: () => api.playlistCreate(fields),
      async find(isNew) {
        const before = getState()
        const { data } = await getUserPages(api)
        const namesakes = data.filter(
          ({ id, name }) =>
            isNew({ id }) &&
            !isBeingDeleted(String(id), before, getState()) &&
            name === fields.name,
        )
        // The list may leave the passages out.
        const loaded = await Promise.all(namesakes.map(({ id }) => api.playlistGet(id)))
        return loaded.find(
          ({ items }) => items?.length === passages.length && findItemsOf(passages, items),
        )
      },
    })
    return { playlist }
  },
  actions: [...creationActions],
})

export type Draft = { name: string; candidates: CandidateItem[] }

/** Creates a draft from the candidates with audio. The others are shown too until it is saved. */
export const createDraftPlaylist = createThunk({
  async onStart({ name, candidates }: Draft, { api }): Promise<Creation> {
    const audible = candidates.filter(({ hasAudio }) => hasAudio)
    const items = audible.map((item) => ({
      ...item,
      verseStart: item.verseStart || null,
      verseEnd: item.verseEnd || null,
    }))
    const playlist = await api.playlistCreate({ name, draft: true, items })
    // The service may add the verses of a whole chapter, so its items are shown instead of ours.
    const created = playlist.items?.length === items.length ? playlist.items : []
    const temporaryItems = candidates.map((item) => created[audible.indexOf(item)] ?? item)
    return { playlist, temporaryItems }
  },
  actions: [...creationActions],
})

/** Makes a draft copy of the playlist in another Bible. */
export const translatePlaylist = createThunk({
  async onStart(
    { playlistId: id, bibleId }: OfPlaylist & { bibleId: string },
    { api, getState },
  ): Promise<Creation> {
    const playlist = await api.playlistTranslate({ id }, { bibleId, showDetails: true })
    const source = getUserPlaylist(getState(), id)?.items ?? []
    return { playlist, temporaryItems: matchTranslation(source, playlist.items ?? [], bibleId) }
  },
  actions: [...creationActions],
})

export const savePlaylist = createThunk({
  onStart: ({ playlistId }: OfPlaylist, { api }) => api.playlistSave(playlistId, { draft: false }),
  actions: [
    (params) => action('PLAYLIST_SAVE_START', params),
    (_, params) => action('PLAYLIST_SAVE_SUCCESS', params),
    (error, params) => action('PLAYLIST_SAVE_FAILED', { ...params, error }),
  ],
})

export const followPlaylist = createThunk({
  onStart: (params: OfPlaylist & { follow: boolean }, { api }) => api.playlistFollow(params),
  actions: [
    (params) => action('PLAYLIST_FOLLOW_START', params),
    (_, params) => action('PLAYLIST_FOLLOW_SUCCESS', params),
    (error, params) => action('PLAYLIST_FOLLOW_FAILED', { ...params, error }),
  ],
})

interface PlaylistChanges extends OfPlaylist, ItemChanges {
  name?: string
}

export const updatePlaylist = createThunk({
  async onStart({ playlistId, ...changes }: PlaylistChanges, { api, dispatch, getState }) {
    const { deletedIds } = changes
    if (deletedIds && mustQueue(getState())) {
      const filterValue = getQueueKey(playlistId)
      const args = [{ playlistId, deletedIds }] as const
      dispatch(addActionToQueue({ action: 'updatePlaylist', args, filterValue }))
      return undefined
    }
    return savePlaylistChanges(api, playlistId, changes)
  },
  actions: [
    ({ playlistId, itemIds }) => action('PLAYLIST_UPDATE_START', { playlistId, itemIds }),
    (playlist, { playlistId }) => action('PLAYLIST_UPDATE_SUCCESS', { playlistId, playlist }),
    (error, { playlistId }) => action('PLAYLIST_UPDATE_FAILED', { playlistId, error }),
  ],
})

export const addToPlaylist = createThunk({
  onStart: ({ playlistId, item }: OfPlaylist & { item: NewItem }, { api, getState }) =>
    addPassages(api, playlistId, [item], getUserPlaylist(getState(), playlistId)?.items),
  actions: [
    ({ playlistId }) => action('PLAYLIST_ITEMS_START', { playlistId }),
    (items, { playlistId }) => action('PLAYLIST_ITEMS_SUCCESS', { playlistId, items }),
    (error, { playlistId }) => action('PLAYLIST_ITEMS_FAILED', { playlistId, error }),
  ],
})

async function deleteOne(id: string, { api, dispatch, getState }: ThunkContext) {
  const filterValue = getQueueKey(id)
  if (mustQueue(getState(), filterValue)) {
    dispatch(addActionToQueue({ action: 'deletePlaylist', args: [[id]], filterValue }))
  } else {
    await api.playlistDelete(id).catch(ignoreMissing)
  }
  if (getPlayingPlaylistId(getState()) === id) dispatch(playerReset())
}

export const deletePlaylist = createThunk({
  onStart: (ids: string[], context) => Promise.all(ids.map((id) => deleteOne(id, context))),
  actions: [
    (ids) => action('PLAYLIST_DELETE_START', { ids }),
    (_, ids) => action('PLAYLIST_DELETE_SUCCESS', { ids }),
    (error, ids) => action('PLAYLIST_DELETE_FAILED', { ids, error }),
  ],
})
