import { useCallback, useEffect, useEffectEvent } from 'react'

import { DataRetrievalTypes } from '@/core/appTypes'
import { getPassagesDownload } from '@/features/downloads/getPassagesDownload'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { holdPlaylistOpen } from './openPlaylists'
import { getPlaylist, getPlaylists, storeVerseTexts } from './playlistActions'
import { hasMorePages } from './playlistListTable'
import { isPlaylistLoaded } from './playlistRecords'
import { getUserPlaylist, isRefused } from './playlistSelectors'
import type { PlaylistListType } from './playlistsSlice'

/** Loads the list when it is due; a guest has no list of their own. */
export function useGetPlaylists(type: PlaylistListType) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const list = useAppSelector((root) => root.playlists[type])
  const mayLoad = useAppSelector((root) => type === 'FEATURED' || getUserId(root) !== undefined)
  const firstPage = useCallback(
    () => getPlaylists({ type, retrievalType: DataRetrievalTypes.INITIAL_PAGE }),
    [type],
  )
  const status = useLoadWhenDue(
    (root) => root.playlists[type].state,
    mayLoad ? firstPage : undefined,
  )

  const { loading, loadingMore, refreshing } = list.state
  function load(retrievalType: DataRetrievalTypes) {
    if (loading || loadingMore || refreshing) return
    void dispatch(getPlaylists({ type, retrievalType }))
  }
  return {
    ...status,
    playlists: list.playlists,
    /** For `List`. */
    paging: {
      isRefreshing: refreshing,
      isLoadingMore: loadingMore,
      onRefresh: mayLoad ? () => load(DataRetrievalTypes.REFRESH) : undefined,
      onLoadMore() {
        if (isConnected && hasMorePages(list)) load(DataRetrievalTypes.NEXT_PAGE)
      },
    },
  }
}

/**
 * Reloads the playlist once for each opening and each return of the connection; with
 * `onlyForTexts`, only if it lacks some. The stored one shows meanwhile. While the service is out of
 * reach, texts come from the downloads.
 */
export function useGetPlaylist(playlistId: string | undefined, { onlyForTexts = false } = {}) {
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const userId = useAppSelector(getUserId)
  const stored = useAppSelector((state) => getUserPlaylist(state, playlistId))
  const playlist = stored && isPlaylistLoaded(stored) ? stored : undefined
  const error = stored?.state.error
  const lacksTexts = playlist?.items.some(({ verseText }) => verseText === undefined) ?? true

  function load() {
    if (playlistId && !getUserPlaylist(store.getState(), playlistId)?.state.loading) {
      void store.dispatch(getPlaylist(playlistId))
    }
  }
  const loadIfNeeded = useEffectEvent(() => {
    if (isConnected && (lacksTexts || !onlyForTexts)) load()
  })

  useEffect(() => (playlistId ? holdPlaylistOpen(playlistId) : undefined), [playlistId])
  // `following` belongs to the user, so a guest who signs in needs the playlist again.
  useEffect(() => loadIfNeeded(), [playlistId, isConnected, userId])
  // The playlist was deleted on another screen: the service then says that it is gone.
  const isMissing = !stored
  useEffect(() => {
    if (isMissing) loadIfNeeded()
  }, [isMissing])

  const isOutOfReach = !isConnected || Boolean(error)
  const downloadedShare = useAppSelector((state) =>
    isOutOfReach && lacksTexts ? getPassagesDownload(state, playlist?.items).downloadProgress : 0,
  )
  useEffect(() => {
    if (playlistId && downloadedShare > 0) void store.dispatch(storeVerseTexts(playlistId))
  }, [store, playlistId, downloadedShare])

  return {
    playlist,
    hasFailed: Boolean(playlistId) && !playlist && isOutOfReach,
    refusal: error && isRefused(error) ? error : undefined,
    retry: load,
  }
}
