import type { TakeTurns } from './types'

/** A phone runs one copy of the app. */
export const takeTurns: TakeTurns = (taker) => void taker.onGain()
