import { type ReactNode, useRef, useState } from 'react'
import { Animated, StyleSheet } from 'react-native'
import {
  type HandlerStateChangeEvent,
  PanGestureHandler,
  type PanGestureHandlerEventPayload,
  State,
} from 'react-native-gesture-handler'

import { preventClickAfterDrag } from '@/platform/drag/drag'
import { isWeb } from '@/platform/os/os'

const SLOP = 15
/** How far ahead a flick is projected, in seconds. */
const TOSS = 0.05
const useNativeDriver = !isWeb
const FADE = { duration: 100, useNativeDriver }
const SPRING = {
  mass: 1,
  stiffness: 340,
  damping: 37,
  overshootClamping: true,
  // It ends once nothing visibly moves. Until then, phones measure what is pressed at an earlier
  // position, and may drop the press.
  restDisplacementThreshold: 0.5,
  restSpeedThreshold: 10,
  useNativeDriver,
}

/** Called when the content has slid out of view. `done` slides it back in from the other side. */
type SwipeHandler = (done: () => void) => void

interface Props {
  /** Called after a swipe to the right, which leads to the content on the left. */
  onSwipeRight: SwipeHandler
  onSwipeLeft: SwipeHandler
  children: ReactNode
  testID?: string
}

function createMotion() {
  const offset = new Animated.Value(0)
  const mapping = [{ nativeEvent: { translationX: offset } }]
  return {
    offset,
    opacity: new Animated.Value(1),
    followFinger: Animated.event(mapping, { useNativeDriver }),
  }
}

/** A long or quick sideways drag slides the content out; a short one springs back. */
export function Swiper({ onSwipeRight, onSwipeLeft, children, testID }: Props) {
  const [{ offset, opacity, followFinger }] = useState(createMotion)
  const isAway = useRef(false)
  const width = useRef(0)

  function slideOut(target: number) {
    isAway.current = true
    const onSwipe = target > 0 ? onSwipeRight : onSwipeLeft
    // The content is invisible after the fade, though the spring may still be moving it.
    Animated.timing(opacity, { ...FADE, toValue: 0 }).start(() =>
      onSwipe(() => {
        isAway.current = false
        offset.setValue(-target)
        Animated.spring(offset, { ...SPRING, toValue: 0 }).start()
        Animated.timing(opacity, { ...FADE, toValue: 1 }).start()
      }),
    )
  }

  function onStateChange({
    nativeEvent,
  }: HandlerStateChangeEvent<PanGestureHandlerEventPayload & Record<string, unknown>>) {
    if (nativeEvent.state === State.ACTIVE) preventClickAfterDrag()
    if (nativeEvent.oldState !== State.ACTIVE || isAway.current) return
    const { translationX, velocityX: velocity } = nativeEvent
    const heading = translationX + velocity * TOSS
    // The system cancels a drag, for instance when a call comes in.
    const isSwipe = nativeEvent.state === State.END && Math.abs(heading) > width.current / 2
    const target = isSwipe ? Math.sign(heading) * width.current : 0
    Animated.spring(offset, { ...SPRING, velocity, toValue: target }).start()
    if (target !== 0) slideOut(target)
  }

  return (
    <PanGestureHandler
      activeOffsetX={[-SLOP, SLOP]}
      failOffsetY={[-SLOP, SLOP]}
      touchAction="pan-y"
      onGestureEvent={followFinger}
      onHandlerStateChange={onStateChange}
    >
      <Animated.View
        testID={testID}
        style={styles.swiperContainer}
        onLayout={({ nativeEvent }) => (width.current = nativeEvent.layout.width)}
      >
        <Animated.View style={[styles.content, { opacity, transform: [{ translateX: offset }] }]}>
          {children}
        </Animated.View>
      </Animated.View>
    </PanGestureHandler>
  )
}

const styles = StyleSheet.create({
  swiperContainer: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  content: { flexGrow: 1, flexShrink: 1 },
})
