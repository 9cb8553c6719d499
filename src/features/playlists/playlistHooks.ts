import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'

import { getPaging } from '@/components/list/getPaging'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import { holdOpen } from '@/core/openRecords'
import type { PlaylistItem } from '@/core/records/playlist'
import type { RootState } from '@/store/rootState'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { getIsActiveTab, getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { getItemsToRead, storeListedPlaylist, storeVerseText } from './localPlaylistActions'
import { getPlaylist, getPlaylists } from './playlistActions'
import { getUserPlaylist } from './playlistSelectors'
import type { PlaylistListType } from './playlistsSlice'

/** The service's fileset id for a passage that has none, and so will never have a text. */
const NO_FILESET = 'FILESET_NOT_FOUN'

export function useGetPlaylists(type: PlaylistListType) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const { playlists, state } = useAppSelector((root) => root.playlists[type])
  const [openedAt] = useState(Date.now)
  const mayLoad = useAppSelector((root) => type === 'FEATURED' || getUserId(root) !== undefined)

  const loadFirstPage = useCallback(
    () => getPlaylists({ type, retrievalType: DataRetrievalTypes.INITIAL_PAGE }),
    [type],
  )
  const status = useLoadWhenDue(
    (root) => root.playlists[type].state,
    mayLoad ? loadFirstPage : undefined,
  )

  const load = (retrievalType: DataRetrievalTypes) =>
    dispatch(getPlaylists({ type, retrievalType }))
  const isCurrent = state.cacheUntil > openedAt
  return {
    ...status,
    playlists,
    /** The list was fresh when this hook mounted, or has been loaded since. */
    isCurrent,
    /** The list is still being loaded, so do not take an empty one for a user without playlists. */
    isAwaited: mayLoad && isConnected && !isCurrent && !state.error,
    paging: getPaging(state, isConnected, mayLoad ? load : undefined),
  }
}

const lacksText = ({ verseText, filesetId }: PlaylistItem) =>
  verseText === undefined && filesetId !== NO_FILESET

/** Undefined if a list has sent the playlist without its passages: it would show as empty. */
function getWithItems(state: RootState, playlistId: string | undefined) {
  const playlist = getUserPlaylist(state, playlistId)
  return playlist?.verses && playlist.items.length === 0 ? undefined : playlist
}

/**
 * Loads the playlist whenever it opens and when the connection returns, and shows the stored one
 * meanwhile. With `onlyIfIncomplete`, it is loaded only if texts are missing.
 */
export function useGetPlaylist(playlistId: string | undefined, { onlyIfIncomplete = false } = {}) {
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const userId = useAppSelector(getUserId)
  const isActiveTab = useAppSelector(getIsActiveTab)
  const playlist = useAppSelector((state) => getWithItems(state, playlistId))
  const [failure, setFailure] = useState<Failure & { playlistId: string }>()
  const error = failure?.playlistId === playlistId ? failure : undefined

  async function load() {
    const stored = getWithItems(store.getState(), playlistId)
    if (!playlistId || (onlyIfIncomplete && stored && !stored.items.some(lacksText))) return
    const outcome = await store.dispatch(getPlaylist(playlistId))
    setFailure(outcome.ok ? undefined : { ...outcome.error, playlistId })
  }
  const loadNow = useEffectEvent(() => {
    if (isConnected) void load()
  })

  useLayoutEffect(() => {
    if (!playlistId) return
    store.dispatch(storeListedPlaylist(playlistId))
    return holdOpen('playlist', playlistId)
  }, [store, playlistId, userId])
  // `following` belongs to the user, so a guest who signs in needs the playlist again.
  useEffect(() => loadNow(), [playlistId, userId, isActiveTab])
  useOnReconnect(() => {
    if (!error) void load()
  })

  // The playlist was deleted on another screen, or the cache was cleared. A new load tells which.
  const [shownId, setShownId] = useState<string>()
  if (playlist && playlist.id !== shownId) setShownId(playlist.id)
  const hasVanished = !playlist && !error && shownId !== undefined && shownId === playlistId
  useEffect(() => {
    if (hasVanished) loadNow()
  }, [hasVanished])

  const unreadTexts = useAppSelector((state) => getItemsToRead(state, playlist?.items).length)
  useEffect(() => {
    if (playlistId && unreadTexts > 0) void store.dispatch(storeVerseText(playlistId))
  }, [store, playlistId, unreadTexts])

  useOnRetry(() => {
    if (!error) return
    setFailure(undefined)
    setShownId(undefined)
    void load()
  })

  return {
    playlist,
    hasFailed: playlistId !== undefined && !playlist && (!isConnected || error !== undefined),
    /** Set if the playlist is deleted, or is someone else's draft. */
    refusal: error?.code === 404 || error?.code === 403 ? error : undefined,
  }
}
