import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

/** Keeps a screen that renders its own header clear of the status bar. */
export function StatusBarSpace() {
  return <View style={{ height: useSafeAreaInsets().top }} />
}
