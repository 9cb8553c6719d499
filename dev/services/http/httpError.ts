import type { ErrorHandler } from 'hono'
import type { ClientErrorStatusCode } from 'hono/utils/http-status'

/** One message, or messages by field name. */
type Reason = string | Record<string, string[]>

class HttpError extends Error {
  constructor(
    readonly status: ClientErrorStatusCode,
    readonly reason: Reason,
  ) {
    super(`Refused with ${status}`)
  }
}

export function fail(status: ClientErrorStatusCode, reason: Reason): never {
  throw new HttpError(status, reason)
}

export const respondWithError: ErrorHandler = (error, c) => {
  if (error instanceof HttpError) {
    const { reason: message, status } = error
    return c.json(typeof message === 'string' ? { error: { message } } : { message }, status)
  }
  console.error(error)
  return c.json({ error: { message: 'The local services failed; see their output.' } }, 500)
}
