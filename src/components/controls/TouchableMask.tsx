import type { ReactNode } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'

import { inertIf } from '@/platform/focus/focus'

interface Props {
  onPress: () => void
  /** Says what the press does; the children are hidden from screen readers. */
  'aria-label': string
  testID?: string
  children: ReactNode
}

/** Intercepts every press on its children, which are only visual. */
export function TouchableMask({ children, ...props }: Props) {
  return (
    <Pressable role="button" {...props}>
      <View aria-hidden {...inertIf(true)} style={styles.content}>
        {children}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({ content: { pointerEvents: 'none' } })
