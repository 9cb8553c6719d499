import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import type { ViewInstance } from 'react-native'

import { measureExtent, placeVerseTooltip, type TooltipLocation } from './placeVerseTooltip'
import type { Selection } from './useSelectVerses'

/** What letters reach below the baseline, as a share of what they rise above it. */
const DESCENT = 0.3

export interface VerseAnchors {
  frameRef: RefObject<ViewInstance | null>
  chapterRef: RefObject<ViewInstance | null>
  /** The two views around the verse that was pressed last. */
  startRef: RefObject<ViewInstance | null>
  endRef: RefObject<ViewInstance | null>
  /** How far that verse's first line rises above `startRef`. */
  anchorDepth: number
}

/** The tooltip's place, known once the pressed verse is rendered between its two anchors. */
export function usePlaceTooltip(pressed: Selection['pressed'], anchors: VerseAnchors) {
  const [location, setLocation] = useState<TooltipLocation>()
  if (!pressed && location) setLocation(undefined)

  const place = useEffectEvent(async () => {
    const { frameRef, chapterRef, startRef, endRef, anchorDepth } = anchors
    if (!frameRef.current || !chapterRef.current || !startRef.current || !endRef.current) return
    const [visible, chapter, start, end] = await Promise.all([
      measureExtent(frameRef.current),
      measureExtent(chapterRef.current),
      measureExtent(startRef.current),
      measureExtent(endRef.current),
    ])
    const verse = { top: start.top - anchorDepth, bottom: end.bottom + anchorDepth * DESCENT }
    setLocation(placeVerseTooltip(verse, visible, chapter.top))
  })
  useEffect(() => {
    if (pressed) void place()
  }, [pressed])

  return location
}
