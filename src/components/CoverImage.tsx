import { useCallback, useState } from 'react'
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native'

import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'

interface Props {
  url: string | null | undefined
  /** Shows until the picture has loaded over it, and stays if that fails. */
  fallback: ImageSourcePropType
}

/** Fills its parent with a picture from the web. A failed one is retried on reconnecting. */
export function CoverImage({ url, fallback }: Props) {
  const [failedUrl, setFailedUrl] = useState<Props['url']>()
  useOnReconnect(() => setFailedUrl(undefined))
  // Memoised, since react-native-web reloads the image whenever its handler changes.
  const onError = useCallback(() => setFailedUrl(url), [url])

  return (
    <>
      <Image source={fallback} style={styles.cover} aria-hidden />
      {!!url && url !== failedUrl && (
        <Image source={{ uri: url }} onError={onError} style={styles.cover} aria-hidden />
      )}
    </>
  )
}

const styles = StyleSheet.create({
  cover: { position: 'absolute', width: '100%', height: '100%' },
})
