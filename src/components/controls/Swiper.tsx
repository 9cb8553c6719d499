import { type ReactNode, useCallback, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { useLatest } from '@/core/utils/useLatest'
import { preventClickAfterDrag } from '@/platform/drag/drag'

const SLOP = 15
/** How far ahead a flick is projected, in seconds. */
const TOSS = 0.05
const FADE = { duration: 100 }
const SPRING = { mass: 1, stiffness: 340, damping: 37, overshootClamping: true }

/** Called when the content has slid out of view. `done` slides it back in from the other side. */
type SwipeHandler = (done: () => void) => void

interface Props {
  /** Called after a swipe to the right, which leads to the content on the left. */
  onSwipeRight: SwipeHandler
  onSwipeLeft: SwipeHandler
  children: ReactNode
  testID?: string
}

/** A long or quick sideways drag slides the content out; a short one springs back. */
export function Swiper({ children, testID, ...handlers }: Props) {
  const width = useSharedValue(0)
  const offset = useSharedValue(0)
  const opacity = useSharedValue(1)
  const isAway = useSharedValue(false)

  const latest = useLatest(handlers)

  const onContentGone = useCallback(
    (target: number) => {
      const { onSwipeRight, onSwipeLeft } = latest.current
      const onSwipe = target > 0 ? onSwipeRight : onSwipeLeft
      onSwipe(() => {
        isAway.set(false)
        offset.set(-target)
        offset.set(withSpring(0, SPRING))
        opacity.set(withTiming(1, FADE))
      })
    },
    [isAway, latest, offset, opacity],
  )

  const pan = useMemo(
    () =>
      Gesture.Pan()
        .activeOffsetX([-SLOP, SLOP])
        .failOffsetY([-SLOP, SLOP])
        .onStart(() => scheduleOnRN(preventClickAfterDrag))
        .onUpdate(({ translationX }) => {
          if (!isAway.get()) offset.set(translationX)
        })
        .onEnd(({ translationX, velocityX: velocity }) => {
          if (isAway.get()) return
          const heading = translationX + velocity * TOSS
          const target = Math.abs(heading) > width.get() / 2 ? Math.sign(heading) * width.get() : 0
          offset.set(withSpring(target, { ...SPRING, velocity }))
          if (target === 0) return

          isAway.set(true)
          // The content is invisible after the fade, though the spring may still be moving it.
          opacity.set(withTiming(0, FADE, () => scheduleOnRN(onContentGone, target)))
        }),
    [isAway, offset, onContentGone, opacity, width],
  )

  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: offset.get() }],
  }))

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View
        testID={testID}
        style={styles.swiperContainer}
        onLayout={({ nativeEvent }) => width.set(nativeEvent.layout.width)}
      >
        <Animated.View style={[styles.content, motion]}>{children}</Animated.View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  swiperContainer: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  content: { flexGrow: 1, flexShrink: 1 },
})
