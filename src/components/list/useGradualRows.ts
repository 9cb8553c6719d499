import { useEffect, useMemo, useState } from 'react'

const ROWS_PER_FRAME = 2
/** Enough rows to fill a phone's screen and the list's reserve; later ones are recycled. */
const MOUNTED_ROWS = 18

/**
 * Hands a list its first rows a few per frame, while its screen slides in. Given all at once, the
 * list mounts a screenful in the frame that opens the screen. Not for a list that pages.
 */
export function useGradualRows<Row>(rows: Row[]) {
  const [count, setCount] = useState(0)
  const isComplete = count >= MOUNTED_ROWS
  useEffect(() => {
    if (isComplete) return
    const frame = requestAnimationFrame(() => setCount(count + ROWS_PER_FRAME))
    return () => cancelAnimationFrame(frame)
  }, [count, isComplete])
  return useMemo(() => (isComplete ? rows : rows.slice(0, count)), [rows, count, isComplete])
}
