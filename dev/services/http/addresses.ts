import type { Context } from 'hono'

/** A URL on this instance as the caller sees it, which may be through a mapped port. */
export const address = (c: Context, path: string) => new URL(c.req.url).origin + path

export const pictureAddress = (c: Context, file: string) => address(c, `/media/picture/${file}`)
