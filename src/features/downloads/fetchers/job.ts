import { toFailure } from '@/core/failure'
import type { ThunkContext } from '@/core/thunkUtils'
import { UnusableResponseError } from '@/services/UnusableResponseError'

/** The context of one download. Its `dispatch` throws once the download has been stopped. */
export interface Job extends ThunkContext {
  signal: AbortSignal
  /** False if there is no connection, or if a gateway responds in the platform's place. */
  isPlatformReachable(): Promise<boolean>
  /** Called once the file waits in the system's own queue. Then another download may start. */
  onQueued(): void
}

export function throwIfStopped({ signal }: Pick<Job, 'signal'>) {
  if (signal.aborted) throw new Error('The download was stopped')
}

/** The service has responded with an error status, so trying again would not help. */
export const isRefused = (error: unknown) => toFailure(error).code !== undefined

/** The service has refused the request, or has itself sent an unusable response. */
export const isUnavailable = async (job: Job, error: unknown) =>
  isRefused(error) || (error instanceof UnusableResponseError && (await job.isPlatformReachable()))

/** For an optional part: undefined if it is unavailable. Without a response it still rejects. */
export const ifAvailable = <Result>(job: Job, request: Promise<Result>) =>
  request.catch(async (error: unknown) => {
    if (await isUnavailable(job, error)) return undefined
    throw error
  })
