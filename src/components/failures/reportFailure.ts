import type { Outcome } from '@/core/thunkUtils'

import { showUnreportedFailure } from './showUnreportedFailure'

/** Waits for what the user has asked for, and makes sure that they learn of its failure. */
export async function reportFailure<Result>(request: Promise<Outcome<Result>>) {
  const outcome = await request
  if (!outcome.ok) showUnreportedFailure(outcome.error)
  return outcome
}
