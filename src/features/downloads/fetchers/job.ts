import { toFailure } from '@/core/failure'
import type { ThunkContext } from '@/core/thunkUtils'
import { UnusableResponseError } from '@/services/UnusableResponseError'

/** What a fetcher works with. Its `dispatch` throws once the job has been stopped. */
export interface Job extends ThunkContext {
  signal: AbortSignal
  /** False without a connection, and behind a gateway that responds in the platform's place. */
  isPlatformReachable(): Promise<boolean>
}

export function throwIfStopped({ signal }: Pick<Job, 'signal'>) {
  if (signal.aborted) throw new Error('The download was stopped')
}

/** A service has said no, so asking again would not help. */
export const isRefused = (error: unknown) => toFailure(error).code !== undefined

/** The service has said no, or has itself sent something unusable. */
export const isUnavailable = async (job: Job, error: unknown) =>
  isRefused(error) || (error instanceof UnusableResponseError && (await job.isPlatformReachable()))

/** For a part that a download can do without. A request without a response still rejects. */
export const ifAvailable = <Result>(job: Job, request: Promise<Result>) =>
  request.catch(async (error: unknown) => {
    if (await isUnavailable(job, error)) return undefined
    throw error
  })
