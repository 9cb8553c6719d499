import { type ReactNode, useRef, useState } from 'react'
import { Animated, StyleSheet } from 'react-native'
import {
  PanGestureHandler,
  type PanGestureHandlerStateChangeEvent,
  State,
} from 'react-native-gesture-handler'

import { preventClickAfterDrag } from '@/platform/drag/drag'
import { isWeb } from '@/platform/os/os'

import { followSideways, getProjectedTravel, springTo } from './sidewaysDrag'

const SLOP = 15
const FADE = { duration: 100, useNativeDriver: !isWeb }
const SPRING = { stiffness: 340, damping: 37 }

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
  return {
    offset,
    opacity: new Animated.Value(1),
    followFinger: followSideways(offset),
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
        springTo(offset, 0, SPRING).start()
        Animated.timing(opacity, { ...FADE, toValue: 1 }).start()
      }),
    )
  }

  function onStateChange(event: PanGestureHandlerStateChangeEvent) {
    const { state, oldState, velocityX: velocity } = event.nativeEvent
    if (state === State.ACTIVE) preventClickAfterDrag()
    if (oldState !== State.ACTIVE || isAway.current) return
    const travel = getProjectedTravel(event)
    const target = Math.abs(travel) > width.current / 2 ? Math.sign(travel) * width.current : 0
    springTo(offset, target, { ...SPRING, velocity }).start()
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
