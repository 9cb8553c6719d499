import { useLayoutEffect, useMemo, useRef, useState } from 'react'
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable'

import { preventClickAfterDrag } from '@/platform/drag/drag'

let openRow: SwipeableMethods | null = null

/**
 * Keeps one row of the app open at a time. A row counts as open from the start of a drag until it
 * has slid shut, and snaps shut when `resetKey` changes.
 */
export function useOpenRow(resetKey: string) {
  const ref = useRef<SwipeableMethods>(null)
  const [isOpen, setIsOpen] = useState(false)

  // Stable, because the swipeable rebuilds its gesture for every new callback.
  const callbacks = useMemo(
    () => ({
      close: () => ref.current?.close(),
      onDragStart() {
        preventClickAfterDrag()
        if (openRow !== ref.current) openRow?.close()
        openRow = ref.current
        setIsOpen(true)
      },
      onClosed: () => setIsOpen(false),
    }),
    [],
  )

  useLayoutEffect(() => {
    if (!isOpen) return
    const row = ref.current
    return () => {
      if (openRow === row) openRow = null
      row?.reset()
      setIsOpen(false)
    }
  }, [isOpen, resetKey])

  return { ref, isOpen, ...callbacks }
}
