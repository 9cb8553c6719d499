import { useMemo } from 'react'

import { FeaturedList } from '@/components/list/FeaturedList'
import { getMappedPlaylists } from '@/components/rows/playlistRows'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'

import { useGetPlaylists } from '../../playlistHooks'

export function FeaturedPlaylists() {
  const { playlists, ...source } = useGetPlaylists('FEATURED')
  const rows = useMemo(() => getMappedPlaylists(playlists), [playlists])
  return (
    <FeaturedList
      title={translateText('featuredPlaylists')}
      rows={rows}
      source={source}
      onItemPressed={({ id: playlistId, name: title, user }) =>
        openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_PLAYLIST_DETAILS, { playlistId, title, user })
      }
      testID="featured-playlists-list"
    />
  )
}
