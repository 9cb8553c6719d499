import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { Animated } from 'react-native'
import { type PanGestureHandlerStateChangeEvent, State } from 'react-native-gesture-handler'

import { navigationRef } from '@/core/navigationRef'
import { isRTL } from '@/platform/direction/direction'
import { preventClickAfterDrag } from '@/platform/drag/drag'

import { followSideways, getProjectedTravel, springTo } from '../controls/sidewaysDrag'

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

function clamp(value: ReturnType<typeof Animated.add>, min: number, max: number) {
  const outputRange = [min, max]
  // Without buttons, `min` equals `max`. iOS divides by the length of the input range, so that must
  // not be zero.
  const inputRange = min < max ? outputRange : [min, min + 1]
  return value.interpolate({ inputRange, outputRange, extrapolate: 'clamp' })
}

/**
 * Lets a drag slide in the buttons beside a row. `left` and `right` are their widths. Only one row of the
 * app is open at a time. A row counts as open from the start of a drag until it has slid shut. When
 * `resetKey` changes, it closes without an animation.
 */
export function useRowSwipe(left: number, right: number, resetKey: string) {
  const [{ base, travel, followFinger }] = useState(createMotion)
  const [isOpen, setIsOpen] = useState(false)
  /** The offset at which the row rests, or to which it is sliding. */
  const restingOffset = useRef(0)

  const offsets = useMemo(() => {
    const offset = Animated.add(base, travel)
    return {
      buttons: clamp(offset, -right, left),
      // The row moves aside only for the buttons at its start. Those at its end slide over it, so that
      // its title stays visible.
      row: isRTL() ? clamp(offset, -right, 0) : clamp(offset, 0, left),
    }
  }, [base, travel, left, right])

  const slideTo = useCallback(
    (toValue: number, velocity = 0) => {
      restingOffset.current = toValue
      springTo(base, toValue, { ...SPRING, velocity }).start(({ finished }) => {
        if (finished && toValue === 0) setIsOpen(false)
      })
    },
    [base],
  )
  const close = useCallback(() => slideTo(0), [slideTo])

  function onStateChange(event: PanGestureHandlerStateChangeEvent) {
    const { state, oldState, translationX, velocityX } = event.nativeEvent
    const start = restingOffset.current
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
    const heading = start + getProjectedTravel(event)
    if (start >= 0 && heading > left / 2) slideTo(left, velocityX)
    else if (start <= 0 && heading < -right / 2) slideTo(-right, velocityX)
    else slideTo(0, velocityX)
  }

  useEffect(() => {
    // Navigating away closes the row, so that it is not still open when the user returns.
    if (isOpen) return navigationRef.addListener('state', close)
  }, [isOpen, close])

  useLayoutEffect(() => {
    if (!isOpen) return
    return () => {
      if (closeOpenRow === close) closeOpenRow = undefined
      restingOffset.current = 0
      travel.setValue(0)
      base.setValue(0)
      setIsOpen(false)
    }
  }, [isOpen, resetKey, close, travel, base])

  return { offsets, isOpen, close, followFinger, onStateChange }
}
