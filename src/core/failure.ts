/** What the store keeps of an error: plain data, so that it can be persisted. */
export type Failure = {
  message: string
  /** The HTTP status; absent when there was no response. */
  code?: number
}

export function toFailure(error: unknown): Failure {
  if (typeof error !== 'object' || error === null) return { message: String(error) }
  const message = 'message' in error && typeof error.message === 'string' ? error.message : ''
  return 'code' in error && typeof error.code === 'number'
    ? { message, code: error.code }
    : { message }
}

/** Only a rejected token ends a session; a check that fails for any other reason does not. */
export const isTokenRefused = (error: Failure) => error.code === 401
