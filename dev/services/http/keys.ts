import type { MiddlewareHandler } from 'hono'

import { fail } from './httpError'

export const CONTENT_KEY = '00000000-0000-4000-8000-00000000000a'
export const SOCIETY_KEY = '00000000-0000-4000-8000-00000000000b'

export const requireKey =
  (key: string): MiddlewareHandler =>
  (c, next) =>
    (c.req.header('key') ?? c.req.query('key')) === key
      ? next()
      : fail(403, 'The key is missing or wrong.')
