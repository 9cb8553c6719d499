/** What the store keeps of an error: plain data, so that it can be persisted. */
export type Failure = {
  message: string
  /** The HTTP status; absent when there was no response. */
  code?: number
  /** `service` has shown the message to the user. */
  isShown?: boolean
}

/** The error of a request whose user has signed out before the response. It is not shown. */
export const SIGNED_OUT = 'The session has ended'

export function toFailure(error: unknown): Failure {
  if (typeof error !== 'object' || error === null) return { message: String(error) }
  const message = 'message' in error && typeof error.message === 'string' ? error.message : ''
  // Other errors have codes too: a browser's full storage, for example, has 22.
  if (!('code' in error) || typeof error.code !== 'number' || error.code < 400) return { message }
  const isShown = 'isShown' in error && error.isShown === true
  return { message, code: error.code, ...(isShown && { isShown }) }
}

/** For the `catch` of a deletion: a record that is already deleted is no failure. */
export function ignoreMissing(error: unknown) {
  if (toFailure(error).code !== 404) throw error
}

/** Only a rejected token ends a session; a check that fails for any other reason does not. */
export const isTokenRefused = (error: Failure) => error.code === 401

/** An expired token, a timeout and a rate limit say nothing against the call itself. */
const TEMPORARY = [401, 408, 429]

/** Whether the same request would fail again. */
export const isRejection = ({ code = 0 }: Pick<Failure, 'code'>) =>
  code >= 400 && code < 500 && !TEMPORARY.includes(code)

/**
 * Whether the service itself has not responded, or not yet: from 502 on, a gateway or content network reports in
 * its place. It may have done what was asked all the same.
 */
export const isUnanswered = ({ code }: Pick<Failure, 'code'>) =>
  code === undefined || code === 408 || code === 429 || code > 501
