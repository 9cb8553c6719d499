import { Hono } from 'hono'
import { z } from 'zod'

import { check, count, optional } from '../http/input'
import { mentions } from '../values'
import type { World } from '../world'
import { annotationsOf, quotes, withHexColor } from './annotationRecords'
import { plansOf, playlistsOf } from './library'
import type { AnnotationKind, Owned } from './records'
import { signedInOrGuest } from './rights'
import { viewsFor } from './views'

const searchQuery = z.object({ query: optional(z.string()), limit: optional(count) })

export const librarySearchRoutes = (world: World) =>
  new Hono().get('/search/library', async (c) => {
    const user = await signedInOrGuest(c, world)
    const { query = '', limit = 25 } = check(searchQuery, c.req.query())
    const views = viewsFor(c, world, user)

    const annotations = (kind: AnnotationKind) =>
      annotationsOf(world, user, kind)
        .filter((record) => quotes(query, record) || mentions(query, record.notes))
        .slice(0, limit)
        .map((record) => (c.req.query('prefer_color') === 'hex' ? withHexColor(record) : record))
    const named = <T extends Owned>(records: T[]) =>
      records.filter(({ name }) => mentions(query, name)).slice(0, limit)

    return c.json({
      bookmarks: annotations('bookmarks'),
      highlights: annotations('highlights'),
      notes: annotations('notes'),
      plans: named(user ? plansOf(world, user) : []).map((plan) => {
        const { id, name, total_days } = views.planSummary(plan)
        return { id, name, total_days }
      }),
      playlists: named(user ? playlistsOf(world, user) : []).map((playlist) => {
        const { id, name, verses, total_duration } = views.playlist(playlist)
        return { id, name, verses, total_duration }
      }),
    })
  })
