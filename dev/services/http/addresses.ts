import type { Context } from 'hono'

/** An address of this instance as the caller knows it, which may be through a mapped port. */
export const address = (c: Context, path: string) => new URL(c.req.url).origin + path

export const pictureAddress = (c: Context, file: string) => address(c, `/media/picture/${file}`)
