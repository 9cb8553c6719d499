import { useIsFocused, useRoute } from '@react-navigation/native'
import { type ReactNode, useMemo, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { Provider } from 'react-redux'

import { Routes } from '@/core/routes'
import { subscribeInFront } from '@/platform/appState/subscribeInFront'
import { inertIf, useScreenFocus } from '@/platform/focus/focus'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * Covered screens and hidden tabs stay mounted; this keeps the keyboard to the one in front. In the
 * background, only the reader follows the store: it loads the text of each chapter that plays.
 */
export function ScreenFrame({ children }: { children: ReactNode }) {
  const frame = useRef<View>(null)
  const isFocused = useIsFocused()
  useScreenFocus(frame, isFocused)
  const isReader = useRoute().name === Routes.CHAPTER_DETAIL
  const store = useAppStore()
  const shownStore = useMemo(
    () => (isReader ? store : { ...store, subscribe: subscribeInFront(store.subscribe) }),
    [store, isReader],
  )

  return (
    <View ref={frame} style={styles.frame} {...inertIf(!isFocused)}>
      <Provider store={shownStore}>{children}</Provider>
    </View>
  )
}

const styles = StyleSheet.create({ frame: { flex: 1 } })
