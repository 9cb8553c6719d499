import { Hono } from 'hono'
import { z } from 'zod'

import { anyRecord, count, readBody } from '../http/input'
import { fail } from '../http/httpError'
import type { PushListeners } from '../outside/push'
import { createWorld, type World } from '../world'
import { ruleSchema } from './rules'

const pushMessage = z.object({
  title: z.string().optional(),
  body: z.string().optional(),
  additional_data: anyRecord.optional(),
})

export const controlRoutes = (world: World, pushListeners: PushListeners) =>
  new Hono()
    // A page of another origin cannot send this type without a preflight, which is never granted.
    .post('*', (c, next) =>
      c.req.header('content-type')?.startsWith('application/json')
        ? next()
        : fail(415, 'The switches take only Content-Type: application/json.'),
    )
    .post('/rules', async (c) => {
      world.rules.unshift(await readBody(c, ruleSchema))
      return c.json({})
    })
    .delete('/rules', (c) => {
      world.rules = []
      return c.json({})
    })
    .post('/offline', async (c) => {
      world.offline = (await readBody(c, z.object({ on: z.boolean() }))).on
      if (world.offline) for (const { connection } of pushListeners) connection.destroy()
      return c.json({})
    })
    .post('/expire', async (c) => {
      const { user_id } = await readBody(c, z.object({ user_id: count }))
      const user = world.users.get(user_id) ?? fail(404, 'No such user.')
      user.token = undefined
      return c.json({})
    })
    .post('/media', async (c) => {
      world.shortAudio = (await readBody(c, z.object({ short_audio: z.boolean() }))).short_audio
      return c.json({})
    })
    .post('/push', async (c) => {
      const message = await readBody(c, pushMessage)
      for (const listener of pushListeners) listener.send(message)
      return c.json({ devices: pushListeners.size })
    })
    .get('/requests', (c) => c.json(world.requests))
    .delete('/requests', (c) => {
      world.requests = []
      return c.json({})
    })
    .get('/outbox', (c) => c.json(world.outbox))
    .post('/reset', (c) => {
      Object.assign(world, createWorld())
      return c.json({})
    })
    .all('*', () => fail(404, 'No such switch.'))
