import { showUnreportedFailure } from './showUnreportedFailure'
import type { Outcome } from '@/core/thunkUtils'

/** Waits for a write, and makes sure that the user learns of its failure. */
export async function reportFailure<Result>(write: Promise<Outcome<Result>>) {
  const outcome = await write
  if (!outcome.ok) showUnreportedFailure(outcome.error)
  return outcome
}
