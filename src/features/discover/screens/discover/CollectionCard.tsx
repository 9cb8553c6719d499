import { Pressable, View } from 'react-native'

import { CoverImage } from '@/components/rows/CoverImage'
import { Text } from '@/components/Text'
import defaultCover from '@/resources/images/collection.png'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { textStyle } from '@/theme/typography'

const TITLE_LINES = 2

export const getCollectionCardHeight = () =>
  s(140) + vs(12) + TITLE_LINES * textStyle('bodyTextTwo').lineHeight

interface Props {
  title: string
  imageUrl: string | null
  onPress: () => void
}

export function CollectionCard({ title, imageUrl, onPress }: Props) {
  const styles = useStyles()
  return (
    <Pressable
      role="button"
      aria-label={title}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.cover}>
        <CoverImage url={imageUrl} fallback={defaultCover} />
      </View>
      <Text variant="bodyTextTwo" numberOfLines={TITLE_LINES}>
        {title}
      </Text>
    </Pressable>
  )
}

const useStyles = makeStyles((colors) => ({
  card: { width: s(140), gap: vs(12) },
  pressed: { opacity: 0.7 },
  cover: {
    width: s(140),
    height: s(140),
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.panel,
  },
}))
