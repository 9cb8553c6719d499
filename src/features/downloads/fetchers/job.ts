import { toFailure } from '@/core/failure'
import type { ThunkContext } from '@/core/thunkUtils'

/** What a fetcher works with. Its `dispatch` throws once the job has been stopped. */
export interface Job extends ThunkContext {
  signal: AbortSignal
}

export function throwIfStopped({ signal }: Pick<Job, 'signal'>) {
  if (signal.aborted) throw new Error('The download was stopped')
}

/** A service has said no, so asking again would not help. */
export const isRefused = (error: unknown) => toFailure(error).code !== undefined

/** For a part that a download can do without. A request without a response still rejects. */
export const unlessRefused = <Result>(request: Promise<Result>) =>
  request.catch((error: unknown) => {
    if (isRefused(error)) return undefined
    throw error
  })
