import type { Drag } from './types'

function listenDuringDrag(type: 'click' | 'touchmove', listener: (event: Event) => void) {
  const drag = new AbortController()
  const options = { capture: true, passive: false, signal: drag.signal }
  // The click follows `pointerup` in the same task.
  const end = () => setTimeout(() => drag.abort())

  addEventListener(type, listener, options)
  addEventListener('pointerup', end, options)
  addEventListener('pointercancel', end, options)
}

export const preventClickAfterDrag: Drag['preventClickAfterDrag'] = () =>
  listenDuringDrag('click', (event) => event.stopPropagation())

export const preventScrollDuringDrag: Drag['preventScrollDuringDrag'] = () =>
  listenDuringDrag('touchmove', (event) => event.preventDefault())
