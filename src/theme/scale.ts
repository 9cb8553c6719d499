import { Dimensions } from 'react-native'

import { isWeb } from '@/platform/os/os'

export interface Size {
  width: number
  height: number
}

export const MAX_COLUMN_WIDTH = 480

/** The screen on which one design unit is one point. */
const REFERENCE: Size = { width: 375, height: 812 }

// Text follows the width, so rows and buttons must not shrink or grow far with the height.
const MIN_HEIGHT_RATIO = 0.9
const MAX_HEIGHT_RATIO = 1.15

/** The room the app has: the window on phones, a phone-wide column of it in a browser. */
export function getAppDimensions(): Size {
  const { width, height } = Dimensions.get('window')
  return { width: isWeb ? Math.min(width, MAX_COLUMN_WIDTH) : width, height }
}

/** Taken from the upright screen, so that turning a phone for a film changes no size. */
export function getScaleRatios(): Size {
  const { width, height } = getAppDimensions()
  const isTurned = !isWeb && width > height
  const heightRatio = (isTurned ? width : height) / REFERENCE.height
  return {
    width: Math.min(isTurned ? height : width, MAX_COLUMN_WIDTH) / REFERENCE.width,
    height: Math.min(Math.max(heightRatio, MIN_HEIGHT_RATIO), MAX_HEIGHT_RATIO),
  }
}

// A browser window can be resized: call these while drawing or in `makeStyles`, not at load time.

/** `size` scaled by the app's width. */
export function s(size: number) {
  return Math.round(size * getScaleRatios().width)
}

/** `size` scaled by the app's height. */
export function vs(size: number) {
  return Math.round(size * getScaleRatios().height)
}

/** `size` scaled moderately: by `factor` of the change that `s` would make. */
export function ms(size: number, factor = 0.5) {
  return Math.round(size * (1 + (getScaleRatios().width - 1) * factor))
}
