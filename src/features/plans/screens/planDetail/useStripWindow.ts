import { useLayoutEffect, useRef, useState } from 'react'
import type { ScrollView, ScrollViewProps } from 'react-native'

import { mirrorScrollOffset } from '@/platform/direction/scrollOffset'
import { useAppDimensions } from '@/theme/useAppDimensions'

interface Strip {
  count: number
  cellWidth: number
  /** The strip scrolls to put this cell at its start. */
  target: number
}

/**
 * Tells which of a horizontal scroll view's equally wide cells are in view. FlashList cannot do
 * this in a browser: it stays blank right to left, and renders every cell on a covered screen.
 */
export function useStripWindow({ count, cellWidth, target }: Strip) {
  const ref = useRef<ScrollView>(null)
  const { width } = useAppDimensions()
  const maxOffset = Math.max(count * cellWidth - width, 0)
  const targetOffset = Math.min(target * cellWidth, maxOffset)
  const targetX = mirrorScrollOffset(targetOffset, maxOffset)
  const [first, setFirst] = useState(Math.floor(targetOffset / cellWidth))

  useLayoutEffect(() => ref.current?.scrollTo({ x: targetX }), [targetX])

  const scrollProps: ScrollViewProps = {
    scrollEventThrottle: 16,
    // Before its content is measured, and while it is covered, the view cannot scroll.
    onContentSizeChange: () => ref.current?.scrollTo({ x: targetX, animated: false }),
    onScroll({ nativeEvent }) {
      const offset = mirrorScrollOffset(nativeEvent.contentOffset.x, maxOffset)
      setFirst(Math.floor(Math.max(offset, 0) / cellWidth))
    },
  }
  return { ref, scrollProps, first, countInView: Math.ceil(width / cellWidth) + 1 }
}
