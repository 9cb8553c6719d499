import { Image, TouchableOpacity } from 'react-native'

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
    <TouchableOpacity
      role="button"
      aria-label={title}
      activeOpacity={0.7}
      onPress={onPress}
      style={styles.card}
    >
      {/* Shows until the collection's own cover has loaded over it, and stays if that fails. */}
      <Image source={defaultCover} style={styles.cover} aria-hidden />
      {!!imageUrl && (
        <Image source={{ uri: imageUrl }} style={[styles.cover, styles.ownCover]} aria-hidden />
      )}
      <Text variant="bodyTextTwo" numberOfLines={TITLE_LINES}>
        {title}
      </Text>
    </TouchableOpacity>
  )
}

const useStyles = makeStyles(() => ({
  card: { width: s(140), gap: vs(12) },
  cover: { width: s(140), height: s(140), borderRadius: 8 },
  ownCover: { position: 'absolute', top: 0 },
}))
