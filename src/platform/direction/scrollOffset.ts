import { isWeb } from '../os/os'
import { isRTL } from './direction'

/**
 * Converts between a horizontal scroll view's `x` and the distance from the start of its content,
 * either way. Right to left, browsers count down from 0 and phones count up from the left end.
 */
export function mirrorScrollOffset(offset: number, maxOffset: number) {
  if (!isRTL()) return offset
  return isWeb ? -offset : maxOffset - offset
}
