import { Hono, type Context } from 'hono'
import { z } from 'zod'

import { getBible } from '../catalogue/bibles'
import { acknowledge } from '../http/acknowledge'
import { check, flag, idList, readBody } from '../http/input'
import { flatPage } from '../http/paging'
import { fail } from '../http/httpError'
import { now } from '../values'
import type { World } from '../world'
import { itemText, sentItem, translateItem } from './items'
import { allPlaylists, featuredOrOwn, inOrder, newOwned, playlistsOf } from './library'
import type { Playlist, User } from './records'
import { requireOwner, requireReader, signedIn, signedInOrGuest } from './rights'
import { viewsFor } from './views'

const PLAYLIST = '/playlists/:id{[0-9]+}'
const ITEM = '/playlists/item/:id{[0-9]+}'

const externalContent = z
  .string()
  .regex(/^(https?:\/\/\S+)?$/i, 'The external content must be a web address.')
  .nullish()
const creation = z.object({
  name: z.string().trim().min(1, 'The name is required.'),
  items: z.array(sentItem).nullish(),
  draft: z.boolean().nullish(),
  external_content: externalContent,
})
const changes = z.object({
  name: z.string().trim().default(''),
  items: idList.default([]),
  external_content: externalContent,
})

export function playlistRoutes(world: World) {
  function findPlaylist(c: Context, user: User | undefined, requireRight: typeof requireOwner) {
    const id = Number(c.req.param('id'))
    const { playlist, holder } =
      allPlaylists(world).find((entry) => entry.playlist.id === id) ??
      fail(404, 'No such playlist.')
    requireRight(holder, user)
    return playlist
  }

  function findItem(c: Context, user: User | undefined) {
    for (const { playlist, holder } of allPlaylists(world)) {
      const item = playlist.items.find(({ id }) => id === Number(c.req.param('id')))
      if (!item) continue
      requireReader(holder, user)
      return item
    }
    return fail(404, 'No such item.')
  }

  const respond = (c: Context, user: User, playlist: Playlist) =>
    c.json(viewsFor(c, world, user).playlist(playlist))

  return new Hono()
    .get('/playlists', async (c) => {
      const { user, records } = await featuredOrOwn(c, world, world.playlists, playlistsOf)
      const views = viewsFor(c, world, user)
      return c.json(flatPage(c, records, (playlist) => views.playlist(playlist)))
    })
    .post('/playlists', async (c) => {
      const user = await signedIn(c, world)
      const body = await readBody(c, creation)
      const playlist = {
        ...newOwned(world, user, body.name, body.draft ?? false),
        externalContent: body.external_content || null,
        items: (body.items ?? []).map((item) => ({ ...item, id: world.nextId() })),
      }
      world.playlists.set(playlist.id, playlist)
      return respond(c, user, playlist)
    })
    .get(PLAYLIST, async (c) => {
      const user = await signedInOrGuest(c, world)
      const withText = c.req.query('show_text') === 'true'
      const playlist = findPlaylist(c, user, requireReader)
      return c.json(viewsFor(c, world, user).playlist(playlist, { withText }))
    })
    .put(PLAYLIST, async (c) => {
      const user = await signedIn(c, world)
      const playlist = findPlaylist(c, user, requireOwner)
      const { name, items, external_content: link } = await readBody(c, changes)
      Object.assign(playlist, { name, externalContent: link || null, updated_at: now() })
      playlist.items = inOrder(playlist.items, items)
      return respond(c, user, playlist)
    })
    .delete(PLAYLIST, async (c) => {
      const { id } = findPlaylist(c, await signedIn(c, world), requireOwner)
      return world.playlists.delete(id)
        ? acknowledge(c)
        : fail(422, 'The playlist of a day can only be removed with its day.')
    })
    .post(`${PLAYLIST}/item`, async (c) => {
      const user = await signedIn(c, world)
      const playlist = findPlaylist(c, user, requireOwner)
      const sent = check(z.array(sentItem), [await readBody(c, z.unknown())].flat())
      const items = sent.map((item) => ({ ...item, id: world.nextId() }))
      playlist.items.push(...items)
      playlist.updated_at = now()
      const records = items.map((item) => viewsFor(c, world, user).item(item, { withText: true }))
      return c.json(records.length === 1 ? records[0] : records)
    })
    .post(`${PLAYLIST}/follow`, async (c) => {
      const user = await signedIn(c, world)
      const { id } = findPlaylist(c, user, requireReader)
      const { follow } = check(z.object({ follow: flag }), c.req.query())
      if (follow) user.followedPlaylists.add(id)
      else user.followedPlaylists.delete(id)
      return acknowledge(c)
    })
    .post(`${PLAYLIST}/draft`, async (c) => {
      const user = await signedIn(c, world)
      const playlist = findPlaylist(c, user, requireOwner)
      playlist.draft = check(z.object({ draft: flag }), c.req.query()).draft
      return acknowledge(c)
    })
    .get(`${PLAYLIST}/translate`, async (c) => {
      const user = await signedIn(c, world)
      const { name, externalContent, items } = findPlaylist(c, user, requireReader)
      const bible = getBible(c.req.query('bible_id'))
      const copy = {
        ...newOwned(world, user, name, true),
        externalContent,
        items: items.flatMap((item) => translateItem(world, item, bible) ?? []),
      }
      world.playlists.set(copy.id, copy)
      return c.json(viewsFor(c, world, user).playlist(copy, { withText: true }))
    })
    .post(`${ITEM}/complete`, async (c) => {
      const user = await signedIn(c, world)
      user.completedItems.add(findItem(c, user).id)
      return acknowledge(c)
    })
    .get(`${ITEM}/text`, async (c) =>
      c.json(itemText(world, findItem(c, await signedInOrGuest(c, world)))),
    )
}
