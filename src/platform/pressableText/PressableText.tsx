import type { MouseEvent, PointerEvent } from 'react'
import { StyleSheet } from 'react-native'
import { unstable_createElement as createElement } from 'react-native-web'

import type { PressableTextProps } from './types'

const LONG_PRESS_DELAY = 500
const SLOP = 10

/** The browser also sends a click after a long press, and after a drag with the mouse. */
let isClickSpent = false

function watchPress(down: PointerEvent, onLongPress: () => void) {
  if (!down.isPrimary || down.button !== 0) return
  isClickSpent = false

  const press = new AbortController()
  const options = { signal: press.signal, capture: true }
  const timer = setTimeout(pressLong, LONG_PRESS_DELAY)

  function pressLong() {
    isClickSpent = true
    onLongPress()
  }

  function end() {
    clearTimeout(timer)
    press.abort()
  }

  function release(up: globalThis.PointerEvent) {
    end()
    // While the page is busy, the release is handled before the timer.
    if (!isClickSpent && up.timeStamp - down.timeStamp >= LONG_PRESS_DELAY) pressLong()
  }

  function move({ clientX, clientY }: globalThis.PointerEvent) {
    if (Math.hypot(clientX - down.clientX, clientY - down.clientY) <= SLOP) return
    isClickSpent = true
    end()
  }

  addEventListener('pointermove', move, options)
  addEventListener('pointerup', release, options)
  addEventListener('pointercancel', end, options)
}

const keepMenuShut = (event: MouseEvent) => event.preventDefault()

// A plain DOM element. react-native-web's `Text` has no long press, and its layout and gesture
// hooks are most of the cost of rendering a chapter of 176 verses.
export function PressableText({
  isSelected,
  label: _,
  onPress,
  onLongPress,
  ...props
}: PressableTextProps) {
  return createElement('span', {
    ...props,
    style: [styles.text, props.style],
    role: isSelected ? 'mark' : undefined,
    onPointerDown: (event: PointerEvent) => watchPress(event, onLongPress),
    onContextMenu: keepMenuShut,
    onClick() {
      if (!isClickSpent) onPress()
      isClickSpent = false
    },
  })
}

const styles = StyleSheet.create({ text: { cursor: 'pointer' } })
