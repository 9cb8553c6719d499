import { isUnanswered, toFailure } from '@/core/failure'
import type { ThunkContext } from '@/core/thunkUtils'
import { UnusableResponseError } from '@/services/UnusableResponseError'

/** The context of one download. Its `dispatch` throws once the download has been stopped. */
export interface Job extends ThunkContext {
  signal: AbortSignal
  /** False if there is no connection, or if a gateway responds in the platform's place. */
  isPlatformReachable(): Promise<boolean>
  /** Called once the file waits in the system's own queue. Then another download may start. */
  onQueued(): void
  /** No other attempt follows, so the download has to do without what a gateway still fails to deliver. */
  isLastAttempt: boolean
}

export function throwIfStopped({ signal }: Pick<Job, 'signal'>) {
  if (signal.aborted) throw new Error('The download was stopped')
}

/** The service has responded with an error status, so trying again would not help. */
export const isRefused = (error: unknown) => !isUnanswered(toFailure(error))

/** The service has refused the request, has itself sent an unusable response, or fails only at this request. */
export async function isUnavailable(job: Job, error: unknown) {
  if (isRefused(error)) return true
  const isGatewayError = toFailure(error).code !== undefined
  const isLasting = error instanceof UnusableResponseError || (isGatewayError && job.isLastAttempt)
  return isLasting && job.isPlatformReachable()
}

/** For an optional part: undefined if it is unavailable. Without a response it still rejects. */
export const ifAvailable = <Result>(job: Job, request: Promise<Result>) =>
  request.catch(async (error: unknown) => {
    if (await isUnavailable(job, error)) return undefined
    throw error
  })
