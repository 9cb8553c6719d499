import { Hono, type Context } from 'hono'
import { z } from 'zod'

import { acknowledge } from '../http/acknowledge'
import { pictureUrl } from '../http/urls'
import { count, readBody } from '../http/input'
import { fail } from '../http/httpError'
import { sampleCourses } from '../samples/courses'
import { sampleCollections } from '../samples/playlists'
import type { World } from '../world'
import { signedInOrGuest, userOfToken } from './rights'
import { viewsFor } from './views'

const collectionRecord = (c: Context, { id, name, picture }: (typeof sampleCollections)[0]) => ({
  id,
  name,
  thumbnail_url: pictureUrl(c, picture),
})

export const discoverRoutes = (world: World) =>
  new Hono()
    .get('/collections', (c) => {
      const data = sampleCollections
        .filter(({ language }) => language === c.req.query('language_code'))
        .map((collection) => collectionRecord(c, collection))
      return c.json({ data })
    })
    .get('/collections/:id{[0-9]+}/expanded', (c) => {
      const collection =
        sampleCollections.find(({ id }) => id === Number(c.req.param('id'))) ??
        fail(404, 'No such collection.')
      const playlists = collection.playlistIds
        .flatMap((id) => world.playlists.get(id) ?? [])
        .map((playlist) => ({
          playlist_id: playlist.id,
          name: playlist.name,
          item_count: playlist.items.length,
          details: viewsFor(c, world, undefined).playlist(playlist),
        }))
      return c.json({ ...collectionRecord(c, collection), playlists })
    })
    .get('/personal_witnessing', async (c) => {
      const user = await signedInOrGuest(c, world)
      const data = sampleCourses.map((course, n) => ({
        ...course,
        language_code: 'en',
        order_column: n + 1,
        type: 'video',
        watched: user?.watchedCourses.has(course.id) ?? false,
      }))
      return c.json({ data })
    })
    .post('/personal_witnessing/watched', async (c) => {
      const body = await readBody(
        c,
        z.object({ content_id: count, api_token: z.string().nullish() }),
      )
      const user = userOfToken(world, body.api_token ?? undefined)
      if (!sampleCourses.some(({ id }) => id === body.content_id)) fail(404, 'No such course.')
      user.watchedCourses.add(body.content_id)
      return acknowledge(c)
    })
