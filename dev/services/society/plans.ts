import { Hono, type Context } from 'hono'
import { z } from 'zod'

import { getBible } from '../catalogue/bibles'
import { acknowledge } from '../http/acknowledge'
import { check, count, flag, idList, optional, readBody } from '../http/input'
import { flatPage, sorted } from '../http/paging'
import { fail } from '../http/httpError'
import { now, range } from '../values'
import type { World } from '../world'
import { translateItem } from './items'
import { featuredOrOwn, inOrder, newOwned, plansOf } from './library'
import type { Day, Plan, Playlist, User } from './records'
import { requireOwner, requireReader, signedIn, signedInOrGuest } from './rights'
import { percentage, viewsFor } from './views'

const PLAN = '/plans/:id{[0-9]+}'
const MAX_DAYS = 1094

const date = z.iso.date('Must be a date such as 2024-03-24.')
const start = z.object({ start_date: date })
const creation = z.object({
  name: z.string().trim().min(1, 'The name is required.'),
  suggested_start_date: optional(date),
  days: count.max(MAX_DAYS),
})
const changes = z.object({
  name: z.string().trim().default(''),
  suggested_start_date: date.nullable().default(null),
})

function clearProgress(user: User, plan: Plan) {
  for (const { id, playlist } of plan.days) {
    user.completedDays.delete(id)
    for (const item of playlist.items) user.completedItems.delete(item.id)
  }
}

export function planRoutes(world: World) {
  function findPlan(c: Context, user: User | undefined, requireRight: typeof requireOwner) {
    const plan = world.plans.get(Number(c.req.param('id'))) ?? fail(404, 'No such plan.')
    requireRight(plan, user)
    return plan
  }

  const newDay = (owner: User, name: string, content: Partial<Playlist> = {}): Day => ({
    id: world.nextId(),
    playlist: { ...newOwned(world, owner, name), externalContent: null, items: [], ...content },
  })

  const emptyDays = (owner: User, first: number, last: number) =>
    range(first, last).map((number) => newDay(owner, `Day ${number}`))

  const respond = (c: Context, user: User | undefined, plan: Plan) =>
    c.json(viewsFor(c, world, user).plan(plan))

  return new Hono()
    .get('/plans', async (c) => {
      const { user, records } = await featuredOrOwn(c, world, world.plans, plansOf)
      const ordered = sorted(c, records, ['id', 'name', 'created_at', 'updated_at'])
      return c.json(flatPage(c, ordered, viewsFor(c, world, user).planSummary))
    })
    .post('/plans', async (c) => {
      const user = await signedIn(c, world)
      const body = await readBody(c, creation)
      const plan = {
        ...newOwned(world, user, body.name),
        suggestedStartDate: body.suggested_start_date ?? now().slice(0, 10),
        days: emptyDays(user, 1, body.days),
      }
      world.plans.set(plan.id, plan)
      return respond(c, user, plan)
    })
    .get(PLAN, async (c) => {
      const user = await signedInOrGuest(c, world)
      return respond(c, user, findPlan(c, user, requireReader))
    })
    .put(PLAN, async (c) => {
      const user = await signedIn(c, world)
      const plan = findPlan(c, user, requireOwner)
      const { days } = check(z.object({ days: idList.default([]) }), c.req.query())
      const { name, suggested_start_date: suggestedStartDate } = await readBody(c, changes)
      Object.assign(plan, { name, suggestedStartDate, updated_at: now() })
      plan.days = inOrder(plan.days, days)
      return respond(c, user, plan)
    })
    .delete(PLAN, async (c) => {
      world.plans.delete(findPlan(c, await signedIn(c, world), requireOwner).id)
      return acknowledge(c)
    })
    .post(`${PLAN}/start`, async (c) => {
      const user = await signedIn(c, world)
      const plan = findPlan(c, user, requireReader)
      const { start_date } = await readBody(c, start)
      user.startDates.set(plan.id, start_date)
      return c.json({ start_date })
    })
    .post(`${PLAN}/reset`, async (c) => {
      const user = await signedIn(c, world)
      const plan = findPlan(c, user, requireReader)
      user.startDates.set(plan.id, (await readBody(c, start)).start_date)
      clearProgress(user, plan)
      return c.json({ plan: viewsFor(c, world, user).plan(plan) })
    })
    .delete(`${PLAN}/stop`, async (c) => {
      const user = await signedIn(c, world)
      const plan = findPlan(c, user, requireReader)
      user.startDates.delete(plan.id)
      clearProgress(user, plan)
      return acknowledge(c)
    })
    .post(`${PLAN}/day`, async (c) => {
      const user = await signedIn(c, world)
      const plan = findPlan(c, user, requireOwner)
      const { length } = plan.days
      const { days } = await readBody(c, z.object({ days: count.max(MAX_DAYS - length) }))
      const added = emptyDays(user, length + 1, length + days)
      plan.days.push(...added)
      plan.updated_at = now()
      return c.json(added.map(({ id, playlist }) => ({ id, playlist_id: playlist.id })))
    })
    .post('/plans/day/:id{[0-9]+}/complete', async (c) => {
      const user = await signedIn(c, world)
      const { plan, day } =
        [...world.plans.values()]
          .flatMap((plan) => plan.days.map((day) => ({ plan, day })))
          .find((entry) => entry.day.id === Number(c.req.param('id'))) ?? fail(404, 'No such day.')
      requireReader(plan, user)
      user.completedDays.add(day.id)
      for (const item of day.playlist.items) user.completedItems.add(item.id)
      return acknowledge(c)
    })
    .post(`${PLAN}/draft`, async (c) => {
      const user = await signedIn(c, world)
      const plan = findPlan(c, user, requireOwner)
      plan.draft = check(z.object({ draft: flag }), c.req.query()).draft
      return acknowledge(c)
    })
    .get(`${PLAN}/translate`, async (c) => {
      const user = await signedIn(c, world)
      const source = findPlan(c, user, requireReader)
      const bible = getBible(c.req.query('bible_id'))
      const views = viewsFor(c, world, user)
      const translated = source.days.map(({ playlist: { name, externalContent, items } }) => {
        const pairs = items.map((item) => ({ item, copy: translateItem(world, item, bible) }))
        const copies = pairs.flatMap(({ copy }) => copy ?? [])
        return { pairs, day: newDay(user, name, { externalContent, items: copies }) }
      })
      const plan = {
        ...newOwned(world, user, source.name, true),
        picture: source.picture,
        suggestedStartDate: source.suggestedStartDate,
        days: translated.map(({ day }) => day),
      }
      world.plans.set(plan.id, plan)
      const all = translated.flatMap(({ pairs }) => pairs)
      return c.json({
        ...views.plan(plan),
        translated_percentage: percentage(all.filter(({ copy }) => copy).length, all.length),
        translation_data: translated.map(({ pairs }) =>
          pairs.map(({ item, copy }) => ({
            ...views.item(item),
            translation_item: copy && views.item(copy),
          })),
        ),
      })
    })
}
