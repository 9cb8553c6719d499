import { useLayoutEffect, useRef, useState } from 'react'
import type { ScrollViewProps, ScrollViewInstance } from 'react-native'

import { mirrorScrollOffset } from '@/platform/direction/scrollOffset'
import { useAppDimensions } from '@/theme/useAppDimensions'

interface Strip {
  count: number
  cellWidth: number
  /** The index of the cell to scroll to the start of the strip. */
  target: number
}

/**
 * Returns which cells of a horizontal scroll view are visible. All have the same width. In browsers
 * FlashList cannot do this: it stays blank in right-to-left layouts, and renders every cell while
 * another screen covers it.
 */
export function useStripWindow({ count, cellWidth, target }: Strip) {
  const ref = useRef<ScrollViewInstance>(null)
  const { width } = useAppDimensions()
  const maxOffset = Math.max(count * cellWidth - width, 0)
  const targetOffset = Math.min(target * cellWidth, maxOffset)
  const targetX = mirrorScrollOffset(targetOffset, maxOffset)
  const [first, setFirst] = useState(Math.floor(targetOffset / cellWidth))

  const measuredWidth = useRef(0)

  useLayoutEffect(() => ref.current?.scrollTo({ x: targetX }), [targetX])

  const scrollProps: ScrollViewProps = {
    scrollEventThrottle: 16,
    onContentSizeChange(contentWidth) {
      // A view cannot scroll before its content is measured, or while a browser hides it. Later, when another
      // day arrives, it stays where the user has scrolled it.
      if (measuredWidth.current === 0) ref.current?.scrollTo({ x: targetX, animated: false })
      measuredWidth.current = contentWidth
    },
    onScroll({ nativeEvent }) {
      const offset = mirrorScrollOffset(nativeEvent.contentOffset.x, maxOffset)
      setFirst(Math.floor(Math.max(offset, 0) / cellWidth))
    },
  }
  return { ref, scrollProps, first, countInView: Math.ceil(width / cellWidth) + 1 }
}
