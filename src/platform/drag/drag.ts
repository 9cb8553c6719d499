import type { Drag } from './types'

export const preventClickAfterDrag: Drag['preventClickAfterDrag'] = () => {
  const drag = new AbortController()
  const options = { capture: true, signal: drag.signal }
  // The click follows `pointerup` in the same task.
  const end = () => setTimeout(() => drag.abort())

  addEventListener('click', (event) => event.stopPropagation(), options)
  addEventListener('pointerup', end, options)
  addEventListener('pointercancel', end, options)
}
