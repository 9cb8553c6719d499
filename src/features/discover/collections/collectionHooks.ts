import { useCallback, useEffect } from 'react'

import type { CollectionPlaylist } from '@/core/records/collection'
import { getMyBibleId } from '@/features/bible/bibleSelectors'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import {
  getCollectionDetail,
  getFeaturedCollections,
  getOfflineFeaturedCollections,
} from './collectionActions'

const DEFAULT_BIBLE_ID = 'ENGJXR'
const NO_PLAYLISTS: CollectionPlaylist[] = []

/** Loads on every mount. The stored list stays visible meanwhile, and if the load fails. */
export function useGetFeaturedCollections() {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const bibleId = useAppSelector(getMyBibleId) ?? DEFAULT_BIBLE_ID
  const locale = useAppSelector(({ settings }) => settings.displayLanguage6391)
  const { items, state } = useAppSelector(({ collections }) => collections.featuredCollections)

  const load = useCallback(() => {
    if (isConnected) void dispatch(getFeaturedCollections(bibleId))
    else dispatch(getOfflineFeaturedCollections(bibleId))
  }, [dispatch, isConnected, bibleId])

  useEffect(load, [load, locale])

  // Refills the list after a reset. Reads the store, since the effect above may just have run.
  useEffect(() => {
    const { loading, loaded, error } = store.getState().collections.featuredCollections.state
    if (!loading && !loaded && !error) load()
  }, [store, load, state])

  useOnRetry(() => store.getState().collections.featuredCollections.state.error && load())

  const isMissing = items === undefined
  const hasFailed = isMissing && Boolean(state.error)
  return { featuredCollections: items, isLoading: isMissing && !hasFailed, hasFailed }
}

export function useGetCollectionDetail(id: number) {
  const items = useAppSelector(({ collections }) => collections.playlists[id]?.items)
  const load = useLoadWhenDue(
    ({ collections }) => collections.playlists[id]?.state,
    useCallback(() => getCollectionDetail(id), [id]),
  )
  return { items: items ?? NO_PLAYLISTS, ...load }
}
