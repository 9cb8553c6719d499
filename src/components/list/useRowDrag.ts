import type { FlashListRef } from '@shopify/flash-list'
import { useEffect, useEffectEvent, useMemo, useState, type RefObject } from 'react'
import { clamp, useDerivedValue, useSharedValue } from 'react-native-reanimated'

import { useLatest } from '@/core/utils/useLatest'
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
  const range = useSharedValue({ start: 0, max: 0 })
  const travel = useSharedValue(0)
  const top = useDerivedValue(() => clamp(range.get().start + travel.get(), 0, range.get().max))

  // Read at call time, since a new handler would rebuild every row's gesture.
  const latest = useLatest({ drag, onDrop })

  const handlers = useMemo(
    () => ({
      onLift(key: string, index: number) {
        const list = listRef.current
        const row = list?.getLayout(index)
        if (!list || !row) return
        const start = list.getFirstItemOffset() + row.y - list.getAbsoluteLastScrollOffset()
        range.set({ start, max: list.getWindowSize().height - row.height })
        preventClickAfterDrag()
        preventScrollDuringDrag()
        vibrate({ iosMethod: 'impactLight' })
        setDrag({ key, from: index, to: index, height: row.height })
      },
      onMove: (distance: number) => {
        'worklet'
        travel.set(distance)
      },
      /** `isDropped` is false when the system has cancelled the drag. */
      onRelease(isDropped: boolean) {
        const { drag, onDrop } = latest.current
        setDrag(undefined)
        if (drag && isDropped) onDrop(drag)
      },
    }),
    [listRef, range, travel, latest],
  )

  const onFrame = useEffectEvent((elapsed: number) => {
    const list = listRef.current
    if (!list || !drag) return
    const [y, moved, offset] = [top.get(), travel.get(), list.getAbsoluteLastScrollOffset()]

    // A row that is lifted at an edge scrolls nothing until it is moved towards that edge.
    const room = moved < 0 ? y : range.get().max - y
    const depth = Math.min(EDGE - room, Math.abs(moved))
    if (depth > 0) {
      const step = Math.sign(moved) * (depth / EDGE) * TOP_SPEED * elapsed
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
