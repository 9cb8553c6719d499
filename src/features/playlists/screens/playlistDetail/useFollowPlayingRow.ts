import { useEffect, useRef, useState } from 'react'

import type { ListHandle } from '@/components/list/List'
import { whenIdle } from '@/core/utils/whenIdle'

/** For this long after a drag, the list does not scroll to a new passage. */
const QUIET_TIME = 7000
const RETURN_TIME = 10_000

/** Keeps the row at `index` in view, unless the user has just scrolled. -1 for none. */
export function useFollowPlayingRow(index: number) {
  const listRef = useRef<ListHandle>(null)
  const [draggedAt, setDraggedAt] = useState(0)

  useEffect(() => {
    if (index < 0 || Date.now() - draggedAt < QUIET_TIME) return
    let isWanted = true
    // Scrolling re-renders the rows, and "play" also opens the reader, which comes first.
    void whenIdle().then(() => isWanted && listRef.current?.scrollToRow(index))
    return () => {
      isWanted = false
    }
  }, [index, draggedAt])
  useEffect(() => {
    if (!draggedAt) return
    const timer = setTimeout(() => setDraggedAt(0), RETURN_TIME)
    return () => clearTimeout(timer)
  }, [draggedAt])

  return { listRef, onDrag: () => setDraggedAt(Date.now()) }
}
