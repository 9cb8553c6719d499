import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import type { View } from 'react-native'

import { measureExtent, placeVerseTooltip } from './placeVerseTooltip'
import type { Selection } from './useSelectVerses'

/** What letters reach below the baseline, as a share of what they rise above it. */
const DESCENT = 0.3

interface Options {
  frameRef: RefObject<View | null>
  chapterRef: RefObject<View | null>
  /** The anchor before the verse that was pressed last. */
  startRef: RefObject<View | null>
  /** How far its first line rises above that anchor. */
  anchorDepth: number
}

/** Places the tooltip as soon as the pressed verse is rendered between its two anchors. */
export function usePlaceTooltip({ pressed, placeTooltip }: Selection, options: Options) {
  const endRef = useRef<View>(null)

  const place = useEffectEvent(async () => {
    const { frameRef, chapterRef, startRef, anchorDepth } = options
    if (!frameRef.current || !chapterRef.current || !startRef.current || !endRef.current) return
    const [visible, chapter, start, end] = await Promise.all([
      measureExtent(frameRef.current),
      measureExtent(chapterRef.current),
      measureExtent(startRef.current),
      measureExtent(endRef.current),
    ])
    const verse = { top: start.top - anchorDepth, bottom: end.bottom + anchorDepth * DESCENT }
    placeTooltip(placeVerseTooltip(verse, visible, chapter.top))
  })
  useEffect(() => {
    if (pressed) void place()
  }, [pressed])

  return endRef
}
