import { useEffect, useState } from 'react'
import { Image, View } from 'react-native'

import { Text } from '@/components/Text'
import { BASE_DOWNLOADS_PATH } from '@/core/constants'
import { translateText } from '@/i18n/translate'
import { files } from '@/platform/files/files'
import { VectorImage } from '@/platform/vectorImage/VectorImage'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { vs } from '@/theme/scale'

export function Logo({ url, name }: { url: string; name: string }) {
  const styles = useStyles()
  const [hasFailed, setHasFailed] = useState(false)
  const onError = () => setHasFailed(true)

  const isDownloaded = url.startsWith(BASE_DOWNLOADS_PATH)
  const [fileUri, setFileUri] = useState<string>()
  useEffect(() => {
    if (isDownloaded) files.playable(url).then(setFileUri, () => setHasFailed(true))
  }, [isDownloaded, url])
  const uri = isDownloaded ? fileUri : url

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
        {!uri ? null : url.endsWith('.svg') ? (
          <VectorImage uri={uri} onError={onError} />
        ) : (
          <Image source={{ uri }} resizeMode="contain" onError={onError} style={styles.image} />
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
    borderColor: colors.tint,
    overflow: 'hidden',
    backgroundColor: darkTheme.white,
  },
  image: { width: '100%', height: vs(132) },
  failure: { textAlign: 'center', color: darkTheme.greyButton },
}))
