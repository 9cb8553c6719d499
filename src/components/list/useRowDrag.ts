import type { FlashListRef } from '@shopify/flash-list'
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react'
import { Animated } from 'react-native'

import { preventClickAfterDrag, preventScrollDuringDrag } from '@/platform/drag/drag'
import { vibrate } from '@/platform/haptics/haptics'
import { isWeb } from '@/platform/os/os'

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
}

export type DragHandlers = ReturnType<typeof useRowDrag>['handlers']

/** The row at `y` below the top of the first, searched from the row at `index`. */
function findRow<Item>(list: FlashListRef<Item>, y: number, index: number) {
  while (index > 0 && (list.getLayout(index)?.y ?? Infinity) > y) index--
  while ((list.getLayout(index + 1)?.y ?? Infinity) <= y) index++
  return index
}

/** Handles the drag of a row. `top` is the row's distance from the top of the visible list. */
export function useRowDrag<Item>(
  listRef: RefObject<FlashListRef<Item> | null>,
  onDrop: (drag: RowDrag) => void,
) {
  const [drag, setDrag] = useState<RowDrag>()
  const [top] = useState(() => new Animated.Value(0, { useNativeDriver: !isWeb }))
  const motion = useRef({ startY: 0, start: 0, max: 0, travel: 0, y: 0 })

  const handlers = {
    onLift(key: string, index: number, fingerY: number) {
      const list = listRef.current
      const row = list?.getLayout(index)
      if (!list || !row) return
      const start = list.getFirstItemOffset() + row.y - list.getAbsoluteLastScrollOffset()
      const max = list.getWindowSize().height - row.height
      motion.current = { startY: fingerY, start, max, travel: 0, y: start }
      handlers.onMove(fingerY)
      preventClickAfterDrag()
      preventScrollDuringDrag()
      vibrate({ iosMethod: 'impactLight' })
      setDrag({ key, from: index, to: index, height: row.height })
    },
    onMove(fingerY: number) {
      const { startY, start, max } = motion.current
      const travel = fingerY - startY
      const y = Math.min(Math.max(start + travel, 0), max)
      Object.assign(motion.current, { travel, y })
      top.setValue(y)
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
    const { travel, y, max } = motion.current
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

  return { drag, top, handlers }
}
