import { useRef } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'

import { fireButtonTap } from '@/core/analytics'
import { layout } from '@/theme/layout'
import { useColors } from '@/theme/ThemeProvider'

import type { TapAnalytics } from './Button'
import { Icon, type IconName } from '../Icon'
import { Touchable, type TouchableProps } from './Touchable'

const THROTTLE_TIME = 1000
const MIN_TOUCH_SIZE = 40

export interface IconButtonProps
  extends Omit<TouchableProps, 'onPress' | 'children'>, TapAnalytics {
  name: IconName
  'aria-label': string
  /** The icon's size; the round touch area is larger. */
  size?: number
  color?: string
  onPress?: () => unknown
  isLoading?: boolean
  /** Ignores presses for a second after each one that counted. */
  shouldThrottle?: boolean
}

export function IconButton({
  name,
  size = layout.HEADER_ICON_SIZE,
  color,
  onPress,
  isLoading = false,
  shouldThrottle = false,
  analyticsName,
  analyticsAttributes,
  style,
  ...props
}: IconButtonProps) {
  const colors = useColors()
  const lastPressAt = useRef(-Infinity)
  const side = Math.max(size + 16, MIN_TOUCH_SIZE)
  const box = [styles.box, { width: side, height: side }, style]
  const iconColor = color ?? (props.disabled ? colors.disabledIcon : colors.text)

  function press() {
    const now = performance.now()
    if (shouldThrottle && now - lastPressAt.current < THROTTLE_TIME) return
    lastPressAt.current = now
    if (analyticsName) void fireButtonTap(analyticsName, analyticsAttributes)
    onPress?.()
  }

  if (isLoading) {
    return (
      <View style={[box, styles.upright]}>
        <ActivityIndicator color={iconColor} size={size} aria-label={props['aria-label']} />
      </View>
    )
  }

  return (
    <Touchable {...props} onPress={press} style={box}>
      <Icon name={name} size={size} color={iconColor} />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', borderRadius: 999 },
  upright: { transform: [] },
})
