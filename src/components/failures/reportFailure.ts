import type { Outcome } from '@/core/thunkUtils'

import { showUnreportedFailure } from './showUnreportedFailure'

/** Waits for a request that the user has made, and shows its failure unless it has been shown already. */
export async function reportFailure<Result>(request: Promise<Outcome<Result>>) {
  const outcome = await request
  if (!outcome.ok) showUnreportedFailure(outcome.error)
  return outcome
}
