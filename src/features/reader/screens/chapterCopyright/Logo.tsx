import { useState } from 'react'
import { Image, View } from 'react-native'

import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { VectorImage } from '@/platform/vectorImage/VectorImage'
import { makeStyles } from '@/theme/makeStyles'
import { appPalletLight } from '@/theme/palettes'
import { vs } from '@/theme/scale'

export function Logo({ url, name }: { url: string; name: string }) {
  const styles = useStyles()
  const [hasFailed, setHasFailed] = useState(false)
  const onError = () => setHasFailed(true)

  if (hasFailed) {
    return (
      <View style={styles.box}>
        <Text style={styles.failure}>{translateText('error')}</Text>
      </View>
    )
  }
  return (
    <View accessible role="img" aria-label={name} style={styles.box} testID="copyright-logo">
      <View style={styles.image}>
        {url.endsWith('.svg') ? (
          <VectorImage uri={url} onError={onError} />
        ) : (
          <Image
            source={{ uri: url }}
            resizeMode="contain"
            onError={onError}
            style={styles.image}
          />
        )}
      </View>
    </View>
  )
}

// Logos are made for white paper, so the box is the same in both themes.
const useStyles = makeStyles((colors) => ({
  box: {
    padding: vs(16),
    borderRadius: 8,
    borderWidth: 1,
    borderColor: colors.twelvePercentWhite,
    overflow: 'hidden',
    backgroundColor: appPalletLight.white,
  },
  image: { width: '100%', height: vs(132) },
  failure: { textAlign: 'center', color: appPalletLight.eightyPercentBlack },
}))
