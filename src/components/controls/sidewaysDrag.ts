import { Animated } from 'react-native'
import { type PanGestureHandlerStateChangeEvent, State } from 'react-native-gesture-handler'

import { isWeb } from '@/platform/os/os'

/** How far ahead a flick is projected, in seconds. */
const TOSS = 0.05
const useNativeDriver = !isWeb

const SPRING = {
  mass: 1,
  overshootClamping: true,
  // It ends once nothing visibly moves. Until then, phones measure what is pressed at an earlier
  // position, and may drop the press.
  restDisplacementThreshold: 0.5,
  restSpeedThreshold: 10,
  useNativeDriver,
}

/** Lets a value follow the finger natively. */
export const followSideways = (translationX: Animated.Value) =>
  Animated.event([{ nativeEvent: { translationX } }], { useNativeDriver })

export const springTo = (
  value: Animated.Value,
  toValue: number,
  options: { stiffness: number; damping: number; velocity?: number },
) => Animated.spring(value, { ...SPRING, ...options, toValue })

/**
 * How far a drag would have gone from where it began. One that the system cancels, for instance when a
 * call comes in, goes nowhere.
 */
export function getTravel({ nativeEvent }: PanGestureHandlerStateChangeEvent) {
  const { state, translationX, velocityX } = nativeEvent
  return state === State.END ? translationX + velocityX * TOSS : 0
}
