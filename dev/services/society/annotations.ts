import { Hono, type Context } from 'hono'
import { z } from 'zod'

import { acknowledge } from '../http/acknowledge'
import { anyRecord, check, count, optional, readBody } from '../http/input'
import { pageWithMeta, sorted } from '../http/paging'
import { fail } from '../http/httpError'
import { highlightColors } from '../samples/annotations'
import { now } from '../values'
import type { World } from '../world'
import { annotationsOf, hasColor, quotes, toAnnotation, withHexColor } from './annotationRecords'
import { ANNOTATION_KINDS, type AnnotationKind, type User } from './records'
import { signedIn, signedInOrGuest } from './rights'

const USER = '/users/:userId{[0-9]+}'

const placeQuery = z.object({
  bible_id: optional(z.string()),
  book_id: optional(z.string()),
  chapter: optional(count),
})

function inPlace(c: Context, world: World, user: User, kind: AnnotationKind) {
  const { bible_id, book_id, chapter } = check(placeQuery, c.req.query())
  return annotationsOf(world, user, kind).filter(
    (record) =>
      (!bible_id || record.bible_id === bible_id) &&
      (!book_id || record.book_id === book_id) &&
      (!chapter || record.chapter === chapter),
  )
}

function routesOfKind(world: World, kind: AnnotationKind) {
  async function ownRecord(c: Context) {
    const records = annotationsOf(world, await signedIn(c, world), kind)
    return (
      records.find(({ id }) => id === Number(c.req.param('id'))) ?? fail(404, 'No such record.')
    )
  }

  const routes = new Hono()
    .get('/', async (c) => {
      const { query = '', search_text = '', color = '', prefer_color } = c.req.query()
      const found = inPlace(c, world, await signedIn(c, world), kind)
        .filter((record) => quotes(query, record) && quotes(search_text, record))
        .filter((record) => kind !== 'highlights' || hasColor(color, record))
        .map((record) => (prefer_color === 'hex' ? withHexColor(record) : record))
      const direction = kind === 'notes' ? 'desc' : 'asc'
      const ordered = sorted(c, found, ['id', 'created_at', 'updated_at'], direction)
      return c.json(pageWithMeta(c, ordered, 15))
    })
    .post('/', async (c) => {
      const user = await signedIn(c, world)
      const sent = { ...c.req.query(), ...(await readBody(c, anyRecord)) }
      const id = world.nextId()
      const record = toAnnotation(kind, { id, user_id: user.id }, sent)
      world.annotations()[kind].push(record)
      const responses = { bookmarks: { id }, highlights: { id, hlx_data: [record] }, notes: record }
      return c.json({ data: responses[kind] })
    })
    .put('/:id{[0-9]+}', async (c) => {
      const record = await ownRecord(c)
      const body = await readBody(c, anyRecord)
      const changes = kind === 'notes' ? { notes: body.notes } : body
      const { id, user_id, created_at } = record
      const sent = { ...record, ...changes, created_at, updated_at: now() }
      Object.assign(record, toAnnotation(kind, { id, user_id }, sent))
      return acknowledge(c)
    })
    .delete('/:id{[0-9]+}', async (c) => {
      const record = await ownRecord(c)
      const annotations = world.annotations()
      annotations[kind] = annotations[kind].filter((other) => other !== record)
      return acknowledge(c)
    })
  if (kind === 'notes') routes.get('/:id{[0-9]+}', async (c) => c.json(await ownRecord(c)))
  return routes
}

export function annotationRoutes(world: World) {
  const routes = new Hono()
    .get('/users/highlights/colors', async (c) => {
      await signedInOrGuest(c, world)
      return c.json(highlightColors)
    })
    .get(`${USER}/annotations`, async (c) => {
      const user = await signedIn(c, world)
      const lists = ANNOTATION_KINDS.map((kind) => [kind, inPlace(c, world, user, kind)])
      return c.json(Object.fromEntries(lists))
    })
  for (const kind of ANNOTATION_KINDS) routes.route(`${USER}/${kind}`, routesOfKind(world, kind))
  return routes
}
