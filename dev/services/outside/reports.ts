import { Hono } from 'hono'
import { z } from 'zod'

import { anyRecord, readBody } from '../http/input'
import { randomId } from '../values'
import type { World } from '../world'

const event = z.object({ name: z.string().min(1), attributes: anyRecord.default({}) })
const chatUser = z.object({ external_id: z.string(), restore_id: z.string().nullish() })
const chatMessage = z.object({ tag: z.string(), text: z.string() })

/** Reachability, the public IP address, analytics and chat support. */
export const reportRoutes = (world: World) =>
  new Hono()
    .get('/ping', (c) => c.body(null, 204))
    .get('/ip', (c) => c.text('203.0.113.7'))
    .post('/analytics', async (c) => {
      world.outbox.analytics.push(await readBody(c, event))
      return c.body(null, 204)
    })
    .put('/chat/user', async (c) => {
      const { restore_id } = await readBody(c, chatUser)
      return c.json({ restore_id: restore_id || `r-${randomId(2)}` })
    })
    .post('/chat/messages', async (c) => {
      world.outbox.chat_messages.push(await readBody(c, chatMessage))
      return c.body(null, 204)
    })
