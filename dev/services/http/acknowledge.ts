import type { Context } from 'hono'

/** Responds to a write of which the app reads only whether it has worked. So this need not be JSON. */
export const acknowledge = (c: Context) => c.text('Done')
