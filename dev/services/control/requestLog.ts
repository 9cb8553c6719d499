import type { HttpBindings } from '@hono/node-server'
import type { MiddlewareHandler } from 'hono'

import { parseBody } from '../http/input'
import { fail } from '../http/httpError'
import type { World } from '../world'

export interface LoggedRequest {
  method: string
  path: string
  query: unknown
  /** `null` without a body, or with one that could not be read. */
  body: unknown
  /** `null` while it is pending, and for a dropped connection. */
  status: number | null
}

const SECRET = /^key$|password|token$|verifier$/i

function withoutSecrets(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutSecrets)
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [
      name,
      SECRET.test(name) ? '***' : withoutSecrets(inner),
    ]),
  )
}

export const logRequests =
  (world: World): MiddlewareHandler<{ Bindings: HttpBindings }> =>
  async (c, next) => {
    if (c.req.method === 'OPTIONS') return next()
    const entry: LoggedRequest = {
      method: c.req.method,
      path: c.req.path,
      query: withoutSecrets(c.req.query()),
      body: null,
      status: null,
    }
    world.requests.push(entry)
    const text = await c.req.text().catch(() => fail(400, 'The body broke off.'))
    if (text) entry.body = withoutSecrets(parseBody(c, text)) ?? null
    await next()
    if (!c.env.incoming.socket.destroyed) entry.status = c.res.status
  }
