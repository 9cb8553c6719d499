import { Hono, type Context } from 'hono'
import { z } from 'zod'

import { absoluteUrl } from '../http/urls'
import { anyRecord, readBody } from '../http/input'
import { fail } from '../http/httpError'
import { randomId } from '../values'
import type { World } from '../world'

const linkSchema = z.object({ feature: z.string().nullish(), metadata: anyRecord })

export type Link = z.infer<typeof linkSchema>

export function linkRoutes(world: World, appUrl: string) {
  const shortLink = (c: Context, id: string) => absoluteUrl(c, `/l/${id}`)
  const getLink = (id: string) => world.links.get(id) ?? fail(404, 'No such link.')

  return new Hono()
    .post('/outside/links', async (c) => {
      const id = randomId(4)
      world.links.set(id, await readBody(c, linkSchema))
      return c.json({ url: shortLink(c, id) })
    })
    .get('/outside/links/:id', (c) => {
      const id = c.req.param('id')
      const { metadata, feature } = getLink(id)
      return c.json({
        ...metadata,
        '~referring_link': shortLink(c, id),
        '~id': id,
        '~feature': feature,
      })
    })
    .get('/l/:id', (c) => {
      const id = c.req.param('id')
      getLink(id)
      const target = new URL(appUrl)
      target.searchParams.set('link', shortLink(c, id))
      return c.redirect(target.href)
    })
}
