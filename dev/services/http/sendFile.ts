import type { Context } from 'hono'

/** Responds with the bytes, or with the single requested range. */
export function sendFile(c: Context, content: Buffer | string, type: string) {
  const bytes = typeof content === 'string' ? Buffer.from(content) : content
  const send = (part: Buffer, status: 200 | 206 | 416, headers = {}) =>
    c.body(new Uint8Array(part), status, {
      'Content-Type': type,
      'Content-Length': String(part.length),
      'Accept-Ranges': 'bytes',
      ...headers,
    })

  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('range') ?? '') ?? []
  if (!from && !to) return send(bytes, 200)

  const size = bytes.length
  const first = from ? Number(from) : Math.max(0, size - Number(to))
  const last = from && to ? Math.min(Number(to), size - 1) : size - 1
  return first > last
    ? send(Buffer.alloc(0), 416, { 'Content-Range': `bytes */${size}` })
    : send(bytes.subarray(first, last + 1), 206, {
        'Content-Range': `bytes ${first}-${last}/${size}`,
      })
}
