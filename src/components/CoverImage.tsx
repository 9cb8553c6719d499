import { useCallback, useState } from 'react'
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native'

import { useHasConnection } from '@/store/shared/hooks/useHasConnection'

interface Props {
  url: string | null | undefined
  /** Shows until the picture has loaded over it, and stays if that fails. */
  fallback: ImageSourcePropType
}

/** Fills its parent with a picture from the web. A failed one is retried on reconnecting. */
export function CoverImage({ url, fallback }: Props) {
  const { isConnected } = useHasConnection()
  const [wasConnected, setWasConnected] = useState(isConnected)
  const [failedUrl, setFailedUrl] = useState<Props['url']>()
  if (wasConnected !== isConnected) {
    setWasConnected(isConnected)
    setFailedUrl(undefined)
  }
  // In a browser, a new handler loads the picture again.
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
