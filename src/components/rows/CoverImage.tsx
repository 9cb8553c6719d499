import { useCallback, useState } from 'react'
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native'

import { useOnRetry } from '@/store/shared/hooks/useOnRetry'

interface Props {
  url: string | null | undefined
  /** Shows without a URL or once loading has failed. Before that it would only flash. */
  fallback: ImageSourcePropType
}

/** Fills its parent with a picture from the web. */
export function CoverImage({ url, fallback }: Props) {
  const [failedUrl, setFailedUrl] = useState<Props['url']>()
  useOnRetry(() => setFailedUrl(undefined))
  // Memoised, since react-native-web reloads the image whenever its handler changes.
  const onError = useCallback(() => setFailedUrl(url), [url])

  const source = url && url !== failedUrl ? { uri: url } : fallback
  return <Image source={source} onError={onError} style={styles.cover} aria-hidden />
}

const styles = StyleSheet.create({
  cover: { position: 'absolute', width: '100%', height: '100%' },
})
