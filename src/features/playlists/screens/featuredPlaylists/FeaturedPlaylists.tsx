import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useMemo } from 'react'

import { List } from '@/components/list/List'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadFailure } from '@/components/LoadFailure'
import { getMappedPlaylists } from '@/components/rows/playlistRows'
import { ListItemLoader } from '@/components/skeleton/ListItemLoader'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'

import { useGetPlaylists } from '../../playlistHooks'

export function FeaturedPlaylists() {
  const navigation = useNavigation<ScreenNavigation>()
  const listEnd = useSafeListEnd()
  const { playlists, isLoading, hasFailed, retry, paging } = useGetPlaylists('FEATURED')
  const data = useMemo(() => [{ data: getMappedPlaylists(playlists) }], [playlists])

  const title = translateText('featuredPlaylists')
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])

  if (isLoading) return <ListItemLoader />
  if (hasFailed) return <LoadFailure onRetry={retry} />
  return (
    <List
      {...paging}
      data={data}
      hasSections={false}
      onItemPressed={({ id: playlistId, name, user }) =>
        openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_PLAYLIST_DETAILS, {
          playlistId,
          title: name,
          user,
        })
      }
      contentContainerStyle={listEnd}
      testID="featured-playlists-list"
    />
  )
}
