import { useNavigation } from '@react-navigation/native'

import { HorizontalScrollView } from '@/components/list/HorizontalScrollView'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { useGetFeaturedCollections } from '../../collections/collectionHooks'
import { CollectionCard, getCollectionCardHeight } from './CollectionCard'
import { LoadedSection } from './LoadedSection'

export function FeaturedCollectionsSection() {
  const styles = useStyles()
  const navigation = useNavigation()
  const { featuredCollections = [], ...load } = useGetFeaturedCollections()

  return (
    <LoadedSection
      {...load}
      testID="discover-collections"
      title={translateText('featuredCollections')}
      isEmpty={featuredCollections.length === 0}
      height={getCollectionCardHeight() + vs(12)}
    >
      <HorizontalScrollView
        bounces={false}
        style={styles.list}
        contentContainerStyle={styles.cards}
      >
        {featuredCollections.map(({ id, name, thumbnailUrl }) => (
          <CollectionCard
            key={id}
            title={name}
            imageUrl={thumbnailUrl}
            onPress={() =>
              navigation.navigate(Routes.DISCOVER_FEATURED_COLLECTIONS, {
                collectionId: id,
                title: name,
              })
            }
          />
        ))}
      </HorizontalScrollView>
    </LoadedSection>
  )
}

const useStyles = makeStyles(() => ({
  // Room for the outline of a card that has the keyboard's focus.
  list: { marginVertical: -4 },
  cards: { gap: s(24), paddingHorizontal: layout.SCREEN_MARGIN, paddingVertical: 4 },
}))
