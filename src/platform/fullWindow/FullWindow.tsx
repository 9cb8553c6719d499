import { useEffect, useState } from 'react'
import { createPortal } from 'react-dom'

import type { FullWindowProps } from './types'

const DOUBLE_TAP_MS = 500

/** Fills a browser's window, in which the app itself is only a column. */
export function FullWindow({ isShown, children }: FullWindowProps) {
  // The second half of the double tap that opened the screen must not press anything here.
  const [isInert, setIsInert] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setIsInert(false), DOUBLE_TAP_MS)
    return () => clearTimeout(timer)
  }, [])

  return createPortal(
    <div
      inert={isInert}
      style={{ position: 'fixed', inset: 0, display: isShown ? 'flex' : 'none' }}
    >
      {children}
    </div>,
    document.body,
  )
}
