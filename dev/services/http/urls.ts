import type { Context } from 'hono'

/** A URL on this instance as the caller sees it, which may be through a mapped port. */
export const absoluteUrl = (c: Context, path: string) => new URL(c.req.url).origin + path

export const pictureUrl = (c: Context, file: string) => absoluteUrl(c, `/media/picture/${file}`)
