import type { ReactNode, Ref } from 'react'
import {
  Pressable,
  type PressableProps,
  type PressableStateCallbackType,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
  type ViewInstance,
} from 'react-native'

import { useColors } from '@/theme/ThemeProvider'

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children'> {
  /** The overlay colour while pressed; `outline` unless given. */
  rippleColor?: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
  ref?: Ref<ViewInstance>
}

/** Browsers also report hover. */
type PressState = PressableStateCallbackType & { hovered?: boolean }

/** A pressable area with touch feedback. Its role is "button" unless given. */
export function Touchable({ rippleColor, style, children, ...props }: TouchableProps) {
  const colors = useColors()
  const backgroundColor = rippleColor ?? colors.outline

  return (
    <Pressable role="button" {...props} style={[styles.area, style]}>
      {({ pressed, hovered }: PressState) => (
        <>
          {children}
          {(pressed || hovered) && !props.disabled && (
            <View style={[styles.overlay, { backgroundColor, opacity: pressed ? 0.7 : 0.3 }]} />
          )}
        </>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  area: { overflow: 'hidden' },
  overlay: { position: 'absolute', inset: 0, pointerEvents: 'none' },
})
