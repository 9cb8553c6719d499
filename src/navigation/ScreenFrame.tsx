import { useRoute } from '@react-navigation/native'
import { type ReactNode, useMemo, useRef } from 'react'
import { StyleSheet, View, type ViewInstance } from 'react-native'
import { Provider } from 'react-redux'

import { Routes } from '@/core/routes'
import { subscribeInFront } from '@/platform/appState/subscribeInFront'
import { useScreenFocus } from '@/platform/focus/focus'
import { useAppStore } from '@/store/shared/storeHooks'
import { useSharedStyles } from '@/theme/sharedStyles'

interface Props {
  header: ReactNode
  children: ReactNode
}

/**
 * Covered screens and hidden tabs stay mounted; this keeps the keyboard to the one in front. In the
 * background, only the reader follows the store: it loads the text of each chapter that plays.
 */
export function ScreenFrame({ header, children }: Props) {
  const shared = useSharedStyles()
  const content = useRef<ViewInstance>(null)
  const focusProps = useScreenFocus(content)
  const isReader = useRoute().name === Routes.CHAPTER_DETAIL
  const store = useAppStore()
  const shownStore = useMemo(
    () => (isReader ? store : { ...store, subscribe: subscribeInFront(store.subscribe) }),
    [store, isReader],
  )

  return (
    <View style={[styles.fill, shared.pageBackground]} {...focusProps}>
      <Provider store={shownStore}>
        {header}
        <View ref={content} style={styles.fill}>
          {children}
        </View>
      </Provider>
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
