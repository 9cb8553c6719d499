export interface TurnTaker {
  onGain(): Promise<void>
  /** The next tab waits for this, unless `isLost`: then it has taken the turn already. */
  onYield(isLost: boolean): Promise<void>
}

/** Gives the running copies of the app the turn one at a time, starting with this one. */
export type TakeTurns = (taker: TurnTaker) => void
