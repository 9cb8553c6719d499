import type { HostInstance } from 'react-native'

/** A vertical range, measured from the top of the screen. */
interface Extent {
  top: number
  bottom: number
}

export interface TooltipLocation {
  /** From the top of the chapter, so that the tooltip scrolls along with its verse. */
  top: number
  isBelow: boolean
}

export const TOOLTIP_HEIGHT = 52
/** Space for the pointer. */
const GAP = 8

export const measureExtent = (view: Pick<HostInstance, 'measure'>) =>
  new Promise<Extent>((resolve) =>
    view.measure((_x, _y, _width, height, _left, top) => resolve({ top, bottom: top + height })),
  )

/** Above the verse if there is room, otherwise below it, but always on screen. */
export function placeVerseTooltip(
  verse: Extent,
  visible: Extent,
  chapterTop: number,
): TooltipLocation {
  const above = verse.top - GAP - TOOLTIP_HEIGHT
  if (above >= visible.top) return { top: above - chapterTop, isBelow: false }
  const below = Math.min(verse.bottom + GAP, visible.bottom - GAP - TOOLTIP_HEIGHT)
  return { top: below - chapterTop, isBelow: true }
}
