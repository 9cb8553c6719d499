import { ScrollView } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import type { CollectionPlaylist } from '@/core/records/collection'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useGetMyBible } from '@/features/bible/bibleHooks'
import { getBibleCanBeDownloaded } from '@/features/bible/bibleSelectors'
import { translateText } from '@/i18n/translate'
import defaultCover from '@/resources/images/collection.png'
import { useAppSelector } from '@/store/shared/storeHooks'

import { useGetCollectionDetail } from '../../collections/collectionHooks'
import { CategoryItem } from './CategoryItem'

/** The playlists of one collection. */
export function FeaturedCollections({
  navigation,
  route,
}: ScreenProps<'DISCOVER_FEATURED_COLLECTIONS'>) {
  const safeEnd = useSafeListEnd()
  const { items, isLoading, hasFailed } = useGetCollectionDetail(route.params.collectionId)
  const { myBibleId } = useGetMyBible()
  const bibleCanBeDownloaded = useAppSelector((state) => getBibleCanBeDownloaded(state, myBibleId))

  function openPlaylist({ playlistId, name }: CollectionPlaylist) {
    navigation.navigate(Routes.DISCOVER_PLAYLIST_DETAILS, {
      playlistId: String(playlistId),
      title: name,
    })
  }

  if (isLoading) return <LoadingIndicator />
  if (hasFailed) return <LoadFailure />
  if (items.length === 0) {
    return <EmptyList image={defaultCover} title={translateText('noContentAvailable')} />
  }

  return (
    <ScrollView bounces={false} contentContainerStyle={safeEnd}>
      {items.map((item) => (
        <CategoryItem
          key={item.playlistId}
          item={item}
          bibleCanBeDownloaded={bibleCanBeDownloaded}
          onCategoryPressed={openPlaylist}
        />
      ))}
    </ScrollView>
  )
}
