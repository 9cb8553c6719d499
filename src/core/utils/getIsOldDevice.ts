/*
 * Judges hardware by its API level if it has one, otherwise by the iPhone generation.
 */
import { device } from '@/platform/device/device'
import type { Device } from '@/platform/device/types'

const FIRST_MODERN_IPHONE = 7
const FIRST_MODERN_API_LEVEL = 26

type Hardware = Pick<Device, 'isTablet' | 'modelId' | 'apiLevel'>

export function getIsOldDevice({ isTablet, modelId, apiLevel }: Hardware = device) {
  if (apiLevel !== undefined) return apiLevel < FIRST_MODERN_API_LEVEL
  // "iPhone6,2" gives 6. Without a model id this is NaN, which fails both comparisons.
  const generation = Number(modelId?.split(',')[0]?.replace(/\D/g, ''))
  return !isTablet && generation > 0 && generation < FIRST_MODERN_IPHONE
}
