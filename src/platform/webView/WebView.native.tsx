import { StyleSheet } from 'react-native'
import { WebView as NativeWebView } from 'react-native-webview'

import type { WebViewProps } from './types'

export function WebView({ url, title, onMessage, onFailure }: WebViewProps) {
  const { origin } = new URL(url)
  // Android names a message's sender by its origin alone, iOS by its whole URL.
  const isOnOrigin = (other: string) => other === origin || other.startsWith(`${origin}/`)

  return (
    <NativeWebView
      source={{ uri: url }}
      aria-label={title}
      // The library passes every URL outside this list to the system's browser, without asking.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={(request) => isOnOrigin(request.url)}
      setSupportMultipleWindows={false}
      onMessage={({ nativeEvent }) => isOnOrigin(nativeEvent.url) && onMessage(nativeEvent.data)}
      onError={onFailure}
      onHttpError={onFailure}
      allowsFullscreenVideo
      allowsInlineMediaPlayback={false}
      mediaPlaybackRequiresUserAction
      scrollEnabled={false}
      style={styles.view}
    />
  )
}

const styles = StyleSheet.create({ view: { backgroundColor: 'transparent' } })
