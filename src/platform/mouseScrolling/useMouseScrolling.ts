import { useEffect } from 'react'

import { isRTL } from '../direction/direction'
import { preventClickAfterDrag } from '../drag/drag'
import type { UseMouseScrolling } from './types'

/** A hand trembles while it clicks. */
const SLOP = 5
const LINE_HEIGHT = 40

function startDrag(row: Element, press: PointerEvent) {
  const isScrollable = row.scrollWidth > row.clientWidth
  if (press.pointerType !== 'mouse' || press.button !== 0 || !isScrollable) return
  const { scrollLeft } = row
  const drag = new AbortController()
  let isDragging = false

  function onMove({ clientX }: PointerEvent) {
    const distance = clientX - press.clientX
    if (!isDragging && Math.abs(distance) < SLOP) return
    if (!isDragging) preventClickAfterDrag()
    isDragging = true
    row.scrollLeft = scrollLeft - distance
  }
  addEventListener('pointermove', onMove, drag)
  addEventListener('pointerup', () => drag.abort(), drag)
  addEventListener('pointercancel', () => drag.abort(), drag)
}

function turnWheel(row: Element, event: WheelEvent) {
  // Touchpads, and a wheel with Shift, scroll sideways by themselves; with Ctrl it zooms.
  if (event.deltaX !== 0 || event.ctrlKey) return
  const before = row.scrollLeft
  const distance = event.deltaMode === WheelEvent.DOM_DELTA_LINE ? LINE_HEIGHT : 1
  row.scrollLeft += event.deltaY * distance * (isRTL() ? -1 : 1)
  // At the row's end the page scrolls on.
  if (row.scrollLeft !== before) event.preventDefault()
}

export const useMouseScrolling: UseMouseScrolling = (ref, wheel) =>
  useEffect(() => {
    const row = ref.current?.getScrollableNode() as HTMLElement | undefined
    const listeners = new AbortController()
    const { signal } = listeners
    row?.addEventListener('pointerdown', (event) => startDrag(row, event), { signal })
    if (wheel) {
      // React's own wheel listeners are passive, so they could not stop the page.
      row?.addEventListener('wheel', (event) => turnWheel(row, event), { signal, passive: false })
    }
    return () => listeners.abort()
  }, [ref, wheel])
