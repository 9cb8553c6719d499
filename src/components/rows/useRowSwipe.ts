import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { Animated } from 'react-native'
import { type PanGestureHandlerStateChangeEvent, State } from 'react-native-gesture-handler'

import { navigationRef } from '@/core/navigationRef'
import { isRTL } from '@/platform/direction/direction'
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

function clamp(value: ReturnType<typeof Animated.add>, min: number, max: number) {
  const outputRange = [min, max]
  // iPhones divide by the range's length. Without buttons it is made one long, and leads nowhere.
  const inputRange = min < max ? outputRange : [min, min + 1]
  return value.interpolate({ inputRange, outputRange, extrapolate: 'clamp' })
}

/**
 * Slides a row's buttons in, which are `left` and `right` points wide, and keeps one row of the app open
 * at a time. A row counts as open from the start of a drag until it has slid shut, and snaps shut when
 * `resetKey` changes.
 */
export function useRowSwipe(left: number, right: number, resetKey: string) {
  const [{ base, travel, followFinger }] = useState(createMotion)
  const [isOpen, setIsOpen] = useState(false)
  /** Where the row rests, or is sliding to. */
  const place = useRef(0)

  const offsets = useMemo(() => {
    const offset = Animated.add(base, travel)
    return {
      buttons: clamp(offset, -right, left),
      // The buttons at its end pass over the row, so that its name stays in sight.
      row: isRTL() ? clamp(offset, -right, 0) : clamp(offset, 0, left),
    }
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

  useEffect(() => {
    // Whoever leaves the screen finds the row closed on coming back.
    if (isOpen) return navigationRef.addListener('state', close)
  }, [isOpen, close])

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

  return { offsets, isOpen, close, followFinger, onStateChange }
}
