import type { MouseEvent, PointerEvent } from 'react'

import type { GetTextPressProps } from './types'

const LONG_PRESS_DELAY = 500
const SLOP = 10

/** The browser also sends a click after a long press, and after a drag with the mouse. */
let isClickSpent = false

function watchPress(down: PointerEvent, onLongPress: () => void) {
  if (!down.isPrimary || down.button !== 0) return
  isClickSpent = false

  const press = new AbortController()
  const options = { signal: press.signal, capture: true }
  const timer = setTimeout(() => {
    isClickSpent = true
    onLongPress()
  }, LONG_PRESS_DELAY)

  function end() {
    clearTimeout(timer)
    press.abort()
  }

  function move({ clientX, clientY }: globalThis.PointerEvent) {
    if (Math.hypot(clientX - down.clientX, clientY - down.clientY) <= SLOP) return
    isClickSpent = true
    end()
  }

  addEventListener('pointermove', move, options)
  addEventListener('pointerup', end, options)
  addEventListener('pointercancel', end, options)
}

// A text's own `onLongPress` does nothing in a browser.
export const getTextPressProps: GetTextPressProps = ({ onPress, onLongPress }) => ({
  onPointerDown: (event: PointerEvent) => watchPress(event, onLongPress),
  onContextMenu: (event: MouseEvent) => event.preventDefault(),
  onPress(event) {
    if (!isClickSpent) onPress(event)
    isClickSpent = false
  },
})
