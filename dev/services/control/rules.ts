import { setTimeout as sleep } from 'node:timers/promises'

import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context, MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { z } from 'zod'

import type { World } from '../world'

export const ruleSchema = z.strictObject({
  path: z.string().min(1),
  method: z.string().toUpperCase().optional(),
  /** How many requests it applies to; 0 for all until it is removed. */
  times: z.int().min(0).default(1),
  delay_ms: z.int().min(0).max(3_600_000).optional(),
  status: z.int().min(200).max(599).optional(),
  body: z.unknown().optional(),
  /** A page in place of the service's response, as a hotel's Wi-Fi sends until the guest signs in. */
  html: z.string().optional(),
  drop: z.boolean().optional(),
  /** Sends the headers and half of the body, then closes the connection. */
  break_off: z.boolean().optional(),
})

export type Rule = z.infer<typeof ruleSchema>

type Connected = { Bindings: HttpBindings }

const WITHOUT_BODY = [204, 205, 304]

function fits({ method, path }: Rule, c: Context) {
  const pattern = path.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')
  return (!method || method === c.req.method) && new RegExp(`^${pattern}$`).test(c.req.path)
}

function takeRule(world: World, c: Context) {
  const rule = world.rules.find((candidate) => fits(candidate, c))
  if (rule?.times === 1) world.rules.splice(world.rules.indexOf(rule), 1)
  else if (rule?.times) rule.times -= 1
  return rule
}

/**
 * A browser silently retries a request when a reused connection closes, which would hide a single
 * drop. Invalid HTTP bytes make it give up.
 */
async function drop(c: Context<Connected>) {
  const { socket } = c.env.incoming
  await new Promise((resolve) => socket.write('connection dropped\r\n\r\n', resolve))
  socket.destroy()
  return c.body(null)
}

async function breakOff(c: Context<Connected>) {
  const { outgoing } = c.env
  const body = Buffer.from(await c.res.arrayBuffer())
  const headers = { ...Object.fromEntries(c.res.headers), 'content-length': body.length }
  outgoing.writeHead(c.res.status, headers)
  await new Promise((resolve) => outgoing.write(body.subarray(0, body.length >> 1), resolve))
  outgoing.destroy()
  c.res = new Response(null, { headers: RESPONSE_ALREADY_SENT.headers })
}

function ruleResponse(c: Context, { status = 200, body, html }: Rule) {
  if (html !== undefined) return c.html(html, status as ContentfulStatusCode)
  const fallback = status < 400 ? {} : { error: { message: `A rule responded with ${status}.` } }
  const text = WITHOUT_BODY.includes(status) ? null : JSON.stringify(body ?? fallback)
  c.header('Content-Type', 'application/json')
  return new Response(text, { status, headers: c.res.headers })
}

export const applyRules =
  (world: World): MiddlewareHandler<Connected> =>
  async (c, next) => {
    if (world.offline) return drop(c)
    const rule = takeRule(world, c)
    // A long delay must not keep the process alive once the server is closed.
    if (rule?.delay_ms) await sleep(rule.delay_ms, undefined, { ref: false })
    if (rule?.drop || world.offline) return drop(c)
    if (rule?.break_off) return next().then(() => breakOff(c))
    const responds = rule?.status ?? rule?.body ?? rule?.html
    return rule && responds !== undefined ? ruleResponse(c, rule) : next()
  }
