import { type ReactNode, useLayoutEffect, useState } from 'react'
import {
  Animated,
  PanResponder,
  type PanResponderGestureState,
  StyleSheet,
  View,
} from 'react-native'

import { isWeb } from '@/platform/os/os'

const SLOP = 10
/** How far ahead a flick is projected, in ms. */
const TOSS = 50
const FADE_DURATION = 100
const useNativeDriver = !isWeb

/** `done` brings the content back in from the other side. */
type SwipeHandler = (done: () => void) => void

interface Handlers {
  /** The content has left to the right, making way for what lies to its left. */
  onSwipeLeft: SwipeHandler
  onSwipeRight: SwipeHandler
}

function createSwipe(initialHandlers: Handlers, setIsDragged: (isDragged: boolean) => void) {
  const offset = new Animated.Value(0)
  const opacity = new Animated.Value(1)
  const area = { width: 0, handlers: initialHandlers }
  let isAway = false

  const fade = (toValue: number) =>
    Animated.timing(opacity, { toValue, duration: FADE_DURATION, useNativeDriver })

  const slide = (toValue: number, velocity: number) =>
    Animated.spring(offset, {
      toValue,
      velocity,
      bounciness: 0,
      restSpeedThreshold: 1.7,
      restDisplacementThreshold: 0.4,
      useNativeDriver,
    })

  function release(_: unknown, { dx, vx }: PanResponderGestureState) {
    setIsDragged(false)
    const heading = dx + vx * TOSS
    const velocity = vx * 1000
    if (Math.abs(heading) <= area.width / 2) return slide(0, velocity).start()

    const target = Math.sign(heading) * area.width
    const { onSwipeLeft, onSwipeRight } = area.handlers
    const onSwipe = target > 0 ? onSwipeLeft : onSwipeRight
    isAway = true
    slide(target, velocity).start()
    // Nobody sees the spring come to rest, so the caller need not wait for that.
    fade(0).start(() =>
      onSwipe(() => {
        isAway = false
        offset.setValue(-target)
        slide(0, velocity).start()
        fade(1).start()
      }),
    )
  }

  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_, { dx, dy }) =>
      !isAway && Math.abs(dx) > Math.max(SLOP, 2 * Math.abs(dy)),
    onPanResponderGrant: () => setIsDragged(true),
    onPanResponderMove: (_, { dx }) => offset.setValue(dx),
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: release,
    onPanResponderTerminate: release,
  })

  return { area, panHandlers, motion: { opacity, transform: [{ translateX: offset }] } }
}

interface Props extends Handlers {
  children: ReactNode
  testID?: string
}

/** A long or quick sideways drag slides the content out; a short one springs back. */
export function Swiper({ children, testID, ...handlers }: Props) {
  const [isDragged, setIsDragged] = useState(false)
  const [{ area, panHandlers, motion }] = useState(() => createSwipe(handlers, setIsDragged))

  useLayoutEffect(() => {
    area.handlers = handlers
  })

  return (
    <View
      testID={testID}
      style={styles.swiperContainer}
      onLayout={({ nativeEvent }) => (area.width = nativeEvent.layout.width)}
      {...panHandlers}
    >
      <Animated.View style={[styles.content, motion]}>{children}</Animated.View>
      {/* A mouse let go over what it has dragged along would click it. */}
      {isDragged && <View style={StyleSheet.absoluteFill} />}
    </View>
  )
}

const styles = StyleSheet.create({
  swiperContainer: {
    flexGrow: 1,
    flexShrink: 1,
    overflow: 'hidden',
    // A browser would otherwise take the drag for its own: to go back, or to select text.
    ...(isWeb && { touchAction: 'pan-y', userSelect: 'none' }),
  },
  content: { flexGrow: 1, flexShrink: 1 },
})
