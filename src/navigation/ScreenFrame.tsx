import { useIsFocused } from '@react-navigation/native'
import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { inertIf, useScreenFocus } from '@/platform/focus/focus'

/** Covered screens and hidden tabs stay mounted; this keeps the keyboard to the one in front. */
export function ScreenFrame({ children }: { children: ReactNode }) {
  const frame = useRef<View>(null)
  const isFocused = useIsFocused()
  useScreenFocus(frame, isFocused)

  return (
    <View ref={frame} style={styles.frame} {...inertIf(!isFocused)}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ frame: { flex: 1 } })
