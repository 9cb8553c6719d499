import { config } from '@/config'

import { fetchText } from '../http/fetchText'

const TIMEOUT_MS = 15_000

export class OutsideError extends Error {
  /** @param status The response's HTTP status; undefined when there was no response. */
  constructor(readonly status?: number) {
    super(status ? `The service responded with ${status}` : 'The service cannot be reached')
  }
}

/** Sends one request to a third-party service and returns the response body. */
export async function requestOutside(
  method: 'GET' | 'POST' | 'PUT',
  path: string,
  body?: object,
): Promise<Record<string, unknown>> {
  const init = {
    method,
    ...(body && { headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) }),
  }
  const { status, text } = await fetchText(`${config.outsideUrl}/${path}`, init, TIMEOUT_MS).catch(
    () => Promise.reject(new OutsideError()),
  )
  if (status >= 400) throw new OutsideError(status)

  try {
    const parsed: unknown = text ? JSON.parse(text) : undefined
    return typeof parsed === 'object' ? { ...parsed } : {}
  } catch {
    // The response came from a gateway, not from the service.
    throw new OutsideError()
  }
}
