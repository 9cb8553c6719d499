import { config } from '@/config'

const TIMEOUT_MS = 15_000

export class OutsideError extends Error {
  /** @param status The response's HTTP status; undefined when there was no response. */
  constructor(readonly status?: number) {
    super(status ? `The service answered ${status}` : 'The service cannot be reached')
  }
}

/** Sends one request to a third-party service and returns the response body. */
export async function requestOutside(
  method: 'GET' | 'POST' | 'PUT',
  path: string,
  body?: object,
): Promise<Record<string, unknown>> {
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), TIMEOUT_MS)
  const response = await fetch(`${config.outsideUrl}/${path}`, {
    method,
    signal: abort.signal,
    ...(body && { headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) }),
  })
    .catch(() => Promise.reject(new OutsideError()))
    .finally(() => clearTimeout(timer))
  if (!response.ok) throw new OutsideError(response.status)

  const text = await response.text()
  const parsed: unknown = text ? JSON.parse(text) : undefined
  return typeof parsed === 'object' ? { ...parsed } : {}
}
