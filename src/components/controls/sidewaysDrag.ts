import { Animated } from 'react-native'
import { type PanGestureHandlerStateChangeEvent, State } from 'react-native-gesture-handler'

import { isWeb } from '@/platform/os/os'

/** A released drag is projected this many seconds ahead, so that a short flick counts as a long drag. */
const PROJECTION_SECONDS = 0.05
const useNativeDriver = !isWeb

const SPRING = {
  mass: 1,
  overshootClamping: true,
  // The spring ends as soon as nothing moves visibly. Until then, phones take the views to be where
  // they were before, and may ignore a press.
  restDisplacementThreshold: 0.5,
  restSpeedThreshold: 10,
  useNativeDriver,
}

/** The `onGestureEvent` with which a value follows the finger, on phones without JavaScript. */
export const followSideways = (translationX: Animated.Value) =>
  Animated.event([{ nativeEvent: { translationX } }], { useNativeDriver })

export const springTo = (
  value: Animated.Value,
  toValue: number,
  options: { stiffness: number; damping: number; velocity?: number },
) => Animated.spring(value, { ...SPRING, ...options, toValue })

/**
 * How far from its start a finished drag would have come to rest. Zero if the system has cancelled it, for
 * instance because of a call.
 */
export function getProjectedTravel({ nativeEvent }: PanGestureHandlerStateChangeEvent) {
  const { state, translationX, velocityX } = nativeEvent
  return state === State.END ? translationX + velocityX * PROJECTION_SECONDS : 0
}
