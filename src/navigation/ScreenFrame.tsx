import { useIsFocused } from '@react-navigation/native'
import { type ReactNode, useMemo, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { Provider } from 'react-redux'

import { subscribeInFront } from '@/platform/appState/subscribeInFront'
import { inertIf, useScreenFocus } from '@/platform/focus/focus'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * Covered screens and hidden tabs stay mounted; this keeps the keyboard to the one in front. In the
 * background, no screen follows the store.
 */
export function ScreenFrame({ children }: { children: ReactNode }) {
  const frame = useRef<View>(null)
  const isFocused = useIsFocused()
  useScreenFocus(frame, isFocused)
  const store = useAppStore()
  const shownStore = useMemo(
    () => ({ ...store, subscribe: subscribeInFront(store.subscribe) }),
    [store],
  )

  return (
    <View ref={frame} style={styles.frame} {...inertIf(!isFocused)}>
      <Provider store={shownStore}>{children}</Provider>
    </View>
  )
}

const styles = StyleSheet.create({ frame: { flex: 1 } })
