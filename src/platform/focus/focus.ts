import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import type { ViewProps } from 'react-native'

import type { Focus } from './types'

const TOGGLES = '[role=switch], [role=radio], [role=checkbox], [role=tab]'

export const inertIf: Focus['inertIf'] = (inert) => ({ inert }) as ViewProps

// With -1 the element could still be focused by script.
export const unfocusable: Focus['unfocusable'] = { tabIndex: null as never }

function isFocusLost() {
  const { activeElement, body } = document
  return !activeElement || activeElement === body || activeElement.closest('[inert]') !== null
}

function focusContainer(container: HTMLElement) {
  container.tabIndex = -1
  container.style.outline = 'none'
  container.focus({ preventScroll: true })
  // If it stayed focusable, the arrow keys would not scroll the list that was clicked inside it.
  for (const event of ['blur', 'pointerdown']) {
    container.addEventListener(event, () => container.removeAttribute('tabindex'), { once: true })
  }
}

export const useScreenFocus: Focus['useScreenFocus'] = (content) => {
  const isInFront = useIsFocused()
  const lastControl = useRef<HTMLElement>(undefined)

  useEffect(() => {
    const container: unknown = content.current
    if (!isInFront || !(container instanceof HTMLElement)) return

    const takeFocus = () => {
      // A screen that is being uncovered is displayed only once its slide has begun.
      if (container.getClientRects().length === 0) {
        frame = requestAnimationFrame(takeFocus)
        return
      }
      if (isFocusLost()) lastControl.current?.focus({ preventScroll: true })
      if (isFocusLost()) focusContainer(container)
    }
    // Two frames later: sooner, the browser would have to lay out the new screen twice.
    let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(takeFocus)))

    function remember({ target }: FocusEvent) {
      // Returning to a text field would raise the on-screen keyboard.
      const isControl = target instanceof HTMLElement && !target.matches('input, textarea')
      lastControl.current = isControl ? target : undefined
    }
    container.addEventListener('focusin', remember)
    return () => {
      cancelAnimationFrame(frame)
      container.removeEventListener('focusin', remember)
    }
  }, [content, isInFront])

  return inertIf(!isInFront)
}

export const enableSpaceKey: Focus['enableSpaceKey'] = () => {
  document.addEventListener('keydown', (event) => {
    const { key, repeat, target } = event
    if (key !== ' ' || !(target instanceof HTMLElement) || !target.matches(TOGGLES)) return
    event.preventDefault()
    if (!repeat) target.click()
  })
}
