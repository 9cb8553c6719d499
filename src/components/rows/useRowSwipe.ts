import { useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { Animated } from 'react-native'
import { type PanGestureHandlerStateChangeEvent, State } from 'react-native-gesture-handler'

import { preventClickAfterDrag } from '@/platform/drag/drag'

import { followSideways, getTravel, springTo } from '../controls/sidewaysDrag'

const SPRING = { stiffness: 700, damping: 53 }

let closeOpenRow: (() => void) | undefined

function createMotion() {
  const travel = new Animated.Value(0)
  return {
    /** Where the row was before the drag, or the spring after it. */
    base: new Animated.Value(0),
    travel,
    followFinger: followSideways(travel),
  }
}

/**
 * Slides a row up to `left` or `right` points aside, and keeps one row of the app open at a time. A
 * row counts as open from the start of a drag until it has slid shut, and snaps shut when `resetKey`
 * changes.
 */
export function useRowSwipe(left: number, right: number, resetKey: string) {
  const [{ base, travel, followFinger }] = useState(createMotion)
  const [isOpen, setIsOpen] = useState(false)
  /** Where the row rests, or is sliding to. */
  const place = useRef(0)

  const offset = useMemo(() => {
    const outputRange = [-right, left]
    // iPhones divide by the range's length. Without buttons it is made one long, and leads nowhere.
    const inputRange = left + right > 0 ? outputRange : [0, 1]
    return Animated.add(base, travel).interpolate({ inputRange, outputRange, extrapolate: 'clamp' })
  }, [base, travel, left, right])

  const slideTo = useCallback(
    (toValue: number, velocity = 0) => {
      place.current = toValue
      springTo(base, toValue, { ...SPRING, velocity }).start(({ finished }) => {
        if (finished && toValue === 0) setIsOpen(false)
      })
    },
    [base],
  )
  const close = useCallback(() => slideTo(0), [slideTo])

  function onStateChange(event: PanGestureHandlerStateChangeEvent) {
    const { state, oldState, translationX, velocityX } = event.nativeEvent
    const start = place.current
    if (state === State.ACTIVE) {
      preventClickAfterDrag()
      if (closeOpenRow !== close) closeOpenRow?.()
      closeOpenRow = close
      base.setValue(start)
      setIsOpen(true)
    }
    if (oldState !== State.ACTIVE) return
    travel.setValue(0)
    base.setValue(start + translationX)
    const heading = start + getTravel(event)
    if (start >= 0 && heading > left / 2) slideTo(left, velocityX)
    else if (start <= 0 && heading < -right / 2) slideTo(-right, velocityX)
    else slideTo(0, velocityX)
  }

  useLayoutEffect(() => {
    if (!isOpen) return
    return () => {
      if (closeOpenRow === close) closeOpenRow = undefined
      place.current = 0
      travel.setValue(0)
      base.setValue(0)
      setIsOpen(false)
    }
  }, [isOpen, resetKey, close, travel, base])

  return { offset, isOpen, close, followFinger, onStateChange }
}
