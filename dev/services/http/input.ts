import type { Context } from 'hono'
import { z } from 'zod'

import { fail } from './httpError'

/** Validates request input; rejects it with 422 and the errors by field. */
export function check<T>(schema: z.ZodType<T>, input: unknown): T {
  const result = schema.safeParse(input)
  if (result.success) return result.data

  const complaints: Record<string, string[]> = {}
  for (const { path, message } of result.error.issues) {
    ;(complaints[path.join('.') || 'body'] ??= []).push(message)
  }
  return fail(422, complaints)
}

export async function readBody<T>(c: Context, schema: z.ZodType<T>): Promise<T> {
  const body = parseBody(c, await c.req.text())
  return check(schema, body === undefined ? fail(400, 'The body is not valid JSON.') : body)
}

/** A form or JSON; `undefined` when it is neither. */
export function parseBody(c: Context, text: string): unknown {
  if (c.req.header('content-type')?.startsWith('application/x-www-form-urlencoded')) {
    return Object.fromEntries(new URLSearchParams(text))
  }
  try {
    return JSON.parse(text || '{}')
  } catch {
    return undefined
  }
}

export const anyRecord = z.record(z.string(), z.unknown())

export const flag = z.enum(['true', 'false']).transform((word) => word === 'true')

/** A whole number from 1 up, which a query sends as text. */
export const count = z.coerce.number().int().positive()

/** Treats `null` and the empty string as a value that was not sent. */
export const optional = <T>(schema: z.ZodType<T>) =>
  z.preprocess((value) => (value === null || value === '' ? undefined : value), schema.optional())

/** Ids joined by commas. */
export const idList = z
  .union([z.string(), z.number().transform(String)])
  .pipe(z.string().regex(/^-?\d+(,\d+)*$/, 'Must be whole numbers joined by commas.'))
  .transform((text) => [...new Set(text.split(',').map(Number))])
