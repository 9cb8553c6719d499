import type { FlashListRef } from '@shopify/flash-list'
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react'
import { Animated } from 'react-native'

import { preventClickAfterDrag, preventScrollDuringDrag } from '@/platform/drag/drag'
import { vibrate } from '@/platform/haptics/haptics'

/** The list scrolls under a row that is this close to its top or bottom, the closer the faster. */
const EDGE = 70
/** Points per millisecond. */
const TOP_SPEED = 1.2

export interface RowDrag {
  key: string
  from: number
  /** Where the row would land now. */
  to: number
  height: number
  /** Where the finger was when it lifted the row. */
  startY: number
  /** The row's distance from the top of the visible list: at first, at most, and now. */
  start: number
  max: number
  top: Animated.AnimatedInterpolation<number>
}

export type DragHandlers = ReturnType<typeof useRowDrag>['handlers']

/** The row at `y` below the top of the first, searched from the row at `index`. */
function findRow<Item>(list: FlashListRef<Item>, y: number, index: number) {
  while (index > 0 && (list.getLayout(index)?.y ?? Infinity) > y) index--
  while ((list.getLayout(index + 1)?.y ?? Infinity) <= y) index++
  return index
}

/** Handles the drag of a row. */
export function useRowDrag<Item>(
  listRef: RefObject<FlashListRef<Item> | null>,
  onDrop: (drag: RowDrag) => void,
) {
  const [drag, setDrag] = useState<RowDrag>()
  const [fingerY] = useState(() => new Animated.Value(0))
  const lastFingerY = useRef(0)

  useEffect(() => {
    const listener = fingerY.addListener(({ value }) => (lastFingerY.current = value))
    return () => fingerY.removeListener(listener)
  }, [fingerY])

  const handlers = {
    /** Follows the finger natively, so that the row does too while JavaScript is busy. */
    fingerY,
    onLift(key: string, index: number, startY: number) {
      const list = listRef.current
      const row = list?.getLayout(index)
      if (!list || !row) return
      const start = list.getFirstItemOffset() + row.y - list.getAbsoluteLastScrollOffset()
      // Not zero: it is the length of the input range below, by which iOS divides.
      const max = Math.max(list.getWindowSize().height - row.height, 1)
      fingerY.setValue(startY)
      const top = fingerY.interpolate({
        inputRange: [startY - start, startY - start + max],
        outputRange: [0, max],
        extrapolate: 'clamp',
      })
      preventClickAfterDrag()
      preventScrollDuringDrag()
      vibrate({ iosMethod: 'impactLight' })
      setDrag({ key, from: index, to: index, height: row.height, startY, start, max, top })
    },
    /** `isDropped` is false when the system has cancelled the drag. */
    onRelease(isDropped: boolean) {
      setDrag(undefined)
      if (drag && isDropped) onDrop(drag)
    },
  }

  const onFrame = useEffectEvent((elapsed: number) => {
    const list = listRef.current
    if (!list || !drag) return
    const { startY, start, max } = drag
    const travel = lastFingerY.current - startY
    const y = Math.min(Math.max(start + travel, 0), max)
    const offset = list.getAbsoluteLastScrollOffset()

    // A row that is lifted at an edge scrolls nothing until it is moved towards that edge.
    const room = travel < 0 ? y : max - y
    const depth = Math.min(EDGE - room, Math.abs(travel))
    if (depth > 0) {
      const step = Math.sign(travel) * (depth / EDGE) * TOP_SPEED * elapsed
      list.scrollToOffset({ offset: Math.max(offset + step, 0), animated: false })
    }

    const to = findRow(list, offset - list.getFirstItemOffset() + y + drag.height / 2, drag.to)
    if (to !== drag.to) setDrag((current) => current && { ...current, to })
  })

  const isDragging = drag !== undefined
  useEffect(() => {
    if (!isDragging) return
    let last = performance.now()
    let frame = requestAnimationFrame(function step() {
      const now = performance.now()
      onFrame(now - last)
      last = now
      frame = requestAnimationFrame(step)
    })
    return () => cancelAnimationFrame(frame)
  }, [isDragging])

  return { drag, handlers }
}
