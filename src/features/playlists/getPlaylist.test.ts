import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { getPlaylist, getPlaylists, updatePlaylist } from './playlistActions'
import { getUserPlaylist } from './playlistSelectors'

const services = setUpLocalServices()

test('a slow load brings its texts, but not the passages as they were before an edit', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  await store.dispatch(getPlaylists({ type: 'USER', retrievalType: 'INITIAL_PAGE' }))

  const realFetch = fetch
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    const response = await realFetch(...request)
    const changes = { itemIds: ['6023', '6021'], deletedIds: ['6022'] }
    await store.dispatch(updatePlaylist({ playlistId: '602', ...changes }))
    return response
  })
  await store.dispatch(getPlaylist('602'))

  expect(getUserPlaylist(store.getState(), '602')?.items).toMatchObject([
    { id: '6023', verseText: expect.any(Array) as unknown },
    { id: '6021', verseText: expect.any(Array) as unknown },
  ])
})

test.each([
  ['nothing', null],
  ['no passages', { id: 602, name: 'Damaged', items: null }],
  ['a passage without an id', { id: 602, name: 'Damaged', items: [{ id: 1 }, null] }],
  ['another playlist', { id: 5, name: 'Damaged', items: [] }],
])('a response with %s fails, and leaves the playlist as it was', async (_, body) => {
  const store = createTestStore({ user: sampleUsers.ann })
  await store.dispatch(getPlaylist('602'))
  await services.addRule({ path: '*/playlists/602', status: 200, body })

  expect(await store.dispatch(getPlaylist('602'))).toMatchObject({ ok: false })
  expect(store.getState().playlists.USER.playlists).toMatchObject([
    { name: 'Zeta', items: { length: 3 } },
  ])
})
