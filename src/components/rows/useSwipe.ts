import { useEffect, useLayoutEffect, useState } from 'react'
import { Animated, Easing, PanResponder, type PanResponderGestureState } from 'react-native'

import { isWeb } from '@/platform/os/os'

const SLOP = 10
/** How far ahead a flick is projected, in ms. */
const TOSS = 120
const SETTLE_DURATION = 200

/** How far the row may slide to each physical side. */
interface Reach {
  left: number
  right: number
}

let closeOpenRow: (() => void) | undefined

function createSwipe(setIsOpen: (isOpen: boolean) => void) {
  const offset = new Animated.Value(0)
  let reach: Reach = { left: 0, right: 0 }
  let resting = 0

  const offsetAfter = (distance: number) =>
    Math.min(reach.right, Math.max(-reach.left, resting + distance))

  function settle(toValue: number) {
    resting = toValue
    Animated.timing(offset, {
      toValue,
      duration: SETTLE_DURATION,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: !isWeb,
    }).start(({ finished }) => {
      if (finished && toValue === 0) reset()
    })
  }

  const close = () => settle(0)

  function reset() {
    if (closeOpenRow === close) closeOpenRow = undefined
    resting = 0
    offset.setValue(0)
    setIsOpen(false)
  }

  function release(_: unknown, { dx, vx }: PanResponderGestureState) {
    const heading = offsetAfter(dx + vx * TOSS)
    const open = heading < 0 ? -reach.left : reach.right
    settle(Math.abs(heading) > Math.abs(open) / 2 ? open : 0)
  }

  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_, { dx, dy }) =>
      Math.abs(dx) > Math.max(SLOP, 2 * Math.abs(dy)) && offsetAfter(dx) !== resting,
    onPanResponderGrant() {
      if (closeOpenRow !== close) closeOpenRow?.()
      closeOpenRow = close
      offset.stopAnimation()
      setIsOpen(true)
    },
    onPanResponderMove: (_, { dx }) => offset.setValue(offsetAfter(dx)),
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: release,
    onPanResponderTerminate: release,
  })

  function setReach(next: Reach) {
    reach = next
  }

  return { offset, panHandlers, close, reset, setReach }
}

/**
 * The sideways drag of a row; one row of the app is open at a time. Built on `PanResponder`, so
 * that a list needs neither an animation library nor a gesture provider above it.
 */
export function useSwipe({ left, right }: Reach, resetKey: unknown) {
  const [isOpen, setIsOpen] = useState(false)
  const [swipe] = useState(() => createSwipe(setIsOpen))

  useEffect(() => swipe.setReach({ left, right }), [swipe, left, right])
  useLayoutEffect(() => swipe.reset, [swipe, resetKey, left, right])

  return { isOpen, offset: swipe.offset, panHandlers: swipe.panHandlers, close: swipe.close }
}
