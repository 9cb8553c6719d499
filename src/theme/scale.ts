import { Dimensions } from 'react-native'

import { isWeb } from '@/platform/os/os'

export interface Size {
  width: number
  height: number
}

export const MAX_COLUMN_WIDTH = 480

/** The screen on which one design unit is one point. */
const REFERENCE: Size = { width: 375, height: 812 }

const MODERATE_FACTOR = 0.5
const MAX_HEIGHT_RATIO = 1.15

const moderate = (ratio: number, factor: number) => 1 + (ratio - 1) * factor

/** The space available to the app: the window on phones, a phone-wide column of it in a browser. */
export function getAppDimensions(): Size {
  const { width, height } = Dimensions.get('window')
  return { width: isWeb ? Math.min(width, MAX_COLUMN_WIDTH) : width, height }
}

/** Based on portrait orientation, so that rotating the phone for a film changes no size. */
export function getScaleRatios(): Size {
  const { width, height } = getAppDimensions()
  const isTurned = !isWeb && width > height
  const heightRatio = (isTurned ? width : height) / REFERENCE.height
  const widthRatio = Math.min(isTurned ? height : width, MAX_COLUMN_WIDTH) / REFERENCE.width
  // Text scales with the width. However short the window, rows and buttons must still fit it.
  const minHeightRatio = 0.95 * moderate(widthRatio, MODERATE_FACTOR)
  return {
    width: widthRatio,
    height: Math.min(Math.max(heightRatio, minHeightRatio), MAX_HEIGHT_RATIO),
  }
}

// A browser window can be resized: call these during render or in `makeStyles`, not at load time.

/** `size` scaled by the app's width. */
export function s(size: number) {
  return Math.round(size * getScaleRatios().width)
}

/** `size` scaled by the app's height. */
export function vs(size: number) {
  return Math.round(size * getScaleRatios().height)
}

/** `size` scaled moderately: by `factor` of the change that `s` would make. */
export function ms(size: number, factor = MODERATE_FACTOR) {
  return Math.round(size * moderate(getScaleRatios().width, factor))
}
