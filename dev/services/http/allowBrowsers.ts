import type { MiddlewareHandler } from 'hono'

const HEADERS = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, POST, PUT, DELETE, OPTIONS',
  'Access-Control-Allow-Headers': 'content-type, key, v, format, range',
  'Access-Control-Expose-Headers': 'content-length, content-range, accept-ranges',
  'Cache-Control': 'no-store',
}

export const allowBrowsers: MiddlewareHandler = async (c, next) => {
  for (const [name, value] of Object.entries(HEADERS)) c.header(name, value)
  return c.req.method === 'OPTIONS' ? c.body(null, 204) : next()
}
