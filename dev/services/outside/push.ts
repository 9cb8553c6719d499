import type { ServerResponse } from 'node:http'

import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import { z } from 'zod'

import { readBody } from '../http/input'
import { randomId } from '../values'
import type { World } from '../world'

interface PushListener {
  send(message: object): void
  connection: ServerResponse
}

/** Open connections are not data, so they survive a reset. */
export type PushListeners = Set<PushListener>

const tagChanges = z.record(z.string(), z.union([z.string(), z.number()]).nullable())

// Any well-formed id is a device: the app keeps its id while these services restart.
const DEVICE = '/devices/:id{p-[0-9a-f]+}'

export const pushRoutes = (world: World, listeners: PushListeners) =>
  new Hono<{ Bindings: HttpBindings }>()
    .post('/devices', (c) => c.json({ subscription_id: `p-${randomId(2)}` }))
    .put(`${DEVICE}/tags`, async (c) => {
      const id = c.req.param('id')
      const merged = { ...world.deviceTags.get(id), ...(await readBody(c, tagChanges)) }
      const tags = Object.fromEntries(
        Object.entries(merged).flatMap(([name, value]) =>
          value === null ? [] : [[name, String(value)]],
        ),
      )
      world.deviceTags.set(id, tags)
      return c.json(tags)
    })
    .get(`${DEVICE}/messages`, (c) => {
      const events = new ReadableStream<Uint8Array>({
        start(stream) {
          const listener: PushListener = {
            send: (message) => stream.enqueue(Buffer.from(`data: ${JSON.stringify(message)}\n\n`)),
            connection: c.env.outgoing,
          }
          listeners.add(listener)
          listener.connection.once('close', () => listeners.delete(listener))
          // A first line flushes the headers, which opens the stream for the client.
          stream.enqueue(Buffer.from(': open\n\n'))
        },
      })
      return c.body(events, 200, { 'Content-Type': 'text/event-stream' })
    })
