import { action } from '@/core/actions'
import type { DataRetrievalTypes } from '@/core/appTypes'
import { holdOpen } from '@/core/openRecords'
import { registerDialog } from '@/core/dialog'
import { delay } from '@/core/utils/delay'
import { getMappedPlaylists } from '@/components/rows/playlistRows'
import { reportFailure } from '@/components/failures/reportFailure'
import { audioPlayer } from '@/features/player/audioPlayer'
import { startPlaylistItems } from '@/features/player/playlist/playlistAudioActions'
import { getRelatedVerses } from '@/features/downloads/requests/passageItems'
import { executeQueue } from '@/store/shared/queueActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { storeListedPlaylist } from './localPlaylistActions'
import {
  addToPlaylist,
  createDraftPlaylist,
  deletePlaylist,
  followPlaylist,
  getPlaylist,
  getPlaylists,
  translatePlaylist,
  updatePlaylist,
} from './playlistActions'
import { getUserPlaylist } from './playlistSelectors'
import { initialState } from './playlistsSlice'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const services = setUpLocalServices()
const show = jest.fn()
beforeEach(() => {
  show.mockClear()
  registerDialog({ show, hide: jest.fn() })
})
afterEach(() => audioPlayer.reset())

async function setUp(user = sampleUsers.ann) {
  const store = createTestStore({ user })
  const loadPage = (retrievalType: DataRetrievalTypes) =>
    store.dispatch(getPlaylists({ type: 'USER', retrievalType }))
  await loadPage('INITIAL_PAGE')
  return {
    store,
    loadPage,
    find: (id: string | number) => getUserPlaylist(store.getState(), String(id)),
    ids: () => store.getState().playlists.USER.playlists.map(({ id }) => id),
  }
}

test('a first page keeps texts, and the unlisted playlists that are open or playing', async () => {
  const { store, loadPage, find, ids } = await setUp()
  for (const id of ['501', '502', '503', '601']) await store.dispatch(getPlaylist(id))
  const close = holdOpen('playlist', '501')
  await store.dispatch(startPlaylistItems({ playlistId: '502' }))
  await loadPage('REFRESH')
  close()
  expect(ids().sort()).toEqual(['501', '502', '601', '602', '603', '604', '701'])
  expect(find(601)?.items[0]?.verseText).toHaveLength(3)
})

test('an unsaved playlist goes with the next first page unless it is open, and is never downloaded', async () => {
  const { store, loadPage, ids } = await setUp()
  const john3 = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
  const passage = { ...john3, chapterStart: 3, chapterEnd: 3, verseStart: 16, verseEnd: 16 }
  const candidates = [{ ...passage, filesetId: 'ENGJXRN2DA', hasAudio: true }]
  const chapter = {
    ...john3,
    type: 'chapter',
    bookTestament: 'NT',
    dramaticReading: false,
  } as const
  const getRelated = () => getRelatedVerses(store.getState(), [chapter])
  const related = getRelated()
  for (const name of ['Closed', 'Open']) {
    await store.dispatch(createDraftPlaylist({ name, candidates }))
  }
  const [open = '', closed] = ids()
  expect(getRelated()).toEqual(related)

  const close = holdOpen('playlist', open)
  await loadPage('REFRESH')
  close()
  expect([ids().includes(open), ids().includes(String(closed))]).toEqual([true, false])
})

test('a list that arrives or fails after its user has signed out leaves no trace', async () => {
  for (const status of [200, 503]) {
    const { store, loadPage } = await setUp()
    await services.addRule({ path: '*/playlists', status })
    const loading = loadPage('INITIAL_PAGE')
    store.dispatch(action('LOG_OUT'))
    await loading
    expect(store.getState().playlists).toEqual(initialState)
  }
})

test("all pages of the user's list arrive together, with each playlist once", async () => {
  const { store, loadPage, ids } = await setUp(sampleUsers.ben)
  expect(ids()).toHaveLength(24)
  await store.dispatch(getPlaylist('750'))
  await loadPage('REFRESH')
  expect(ids()).toHaveLength(24)
})

test('a featured playlist plays without being loaded again', async () => {
  const { store } = await setUp()
  await store.dispatch(getPlaylists({ type: 'FEATURED', retrievalType: 'INITIAL_PAGE' }))
  store.dispatch(storeListedPlaylist('501'))
  await store.dispatch(startPlaylistItems({ playlistId: '501' }))
  expect(audioPlayer.getQueue()).toHaveLength(5)
})

/** Starts the loads and holds back their responses, which the returned function lets through. */
async function holdResponses(start: () => Promise<unknown>[]) {
  const getOriginal = fetch
  let release = () => undefined as void
  const released = new Promise<void>((resolve) => (release = resolve))
  const responses: Promise<Response>[] = []
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation((...request) => {
    responses.push(getOriginal(...request))
    const response = responses.at(-1) as Promise<Response>
    return released.then(() => response)
  })
  const loads = start()
  while (responses.length < loads.length) await new Promise((resolve) => setTimeout(resolve, 5))
  await Promise.all(responses)
  spy.mockRestore()
  return async () => {
    release()
    expect(await Promise.all(loads)).toMatchObject(loads.map(() => ({ ok: true })))
  }
}

test.each(['page', 'playlist'])('a %s that was under way takes back no write', async (load) => {
  const { store, loadPage, find } = await setUp()
  await store.dispatch(getPlaylist('501'))
  const release = await holdResponses(() =>
    load === 'page'
      ? [loadPage('REFRESH')]
      : ['501', '701', '602', '603'].map((id) => store.dispatch(getPlaylist(id))),
  )

  await store.dispatch(followPlaylist({ playlistId: '501', follow: true }))
  await store.dispatch(followPlaylist({ playlistId: '701', follow: false }))
  await store.dispatch(updatePlaylist({ playlistId: '602', name: 'Omega' }))
  await store.dispatch(updatePlaylist({ playlistId: '602', deletedIds: ['6021', '6023'] }))
  await store.dispatch(deletePlaylist(['603']))
  await release()
  expect([find(501)?.following, find(701)?.following]).toEqual([true, false])
  expect(find(602)).toMatchObject({ name: 'Omega', items: [{ id: '6022' }] })
  expect(find(603)).toBeUndefined()
})

test.each([
  [404, false],
  [500, true],
])(
  'a playlist is hidden while it is deleted, and after a %i listed: %s',
  async (status, isListed) => {
    const { store, loadPage } = await setUp()
    const listed = () =>
      getMappedPlaylists(store.getState().playlists.USER.playlists).map(({ id }) => id)
    await services.addRule({ method: 'DELETE', path: '*/603', status, delay_ms: 500 })
    const deletion = store.dispatch(deletePlaylist(['603']))
    await loadPage('REFRESH')
    expect(listed()).not.toContain('603')
    await deletion
    expect(listed().includes('603')).toBe(isListed)
  },
)

test('a page does not bring back a playlist whose deletion is queued', async () => {
  const { store, loadPage, ids } = await setUp()
  setOnline(store, false)
  await store.dispatch(deletePlaylist(['603']))
  setOnline(store, true)
  await loadPage('REFRESH')
  expect(ids()).not.toContain('603')
})

test('the last passage can be removed', async () => {
  const { store, find } = await setUp()
  await store.dispatch(updatePlaylist({ playlistId: '601', deletedIds: ['6011', '6012'] }))
  expect(find(601)).toMatchObject({ name: 'alpha of love', items: [], verses: 0 })
})

test('a passage is gone while its deletion is sent, also after a reload, and back if it fails', async () => {
  const { store, find } = await setUp()
  const getIds = () => find(602)?.items.map(({ id }) => id)
  const before = getIds() ?? []
  const kept = before.slice(1)
  await services.addRule({ method: 'PUT', path: '*/playlists/602', delay_ms: 300, status: 500 })
  const changes = { itemIds: kept, deletedIds: before.slice(0, 1) }
  const deletion = store.dispatch(updatePlaylist({ playlistId: '602', ...changes }))
  await store.dispatch(getPlaylist('602'))
  expect(getIds()).toEqual(kept)
  await deletion
  expect(getIds()).toEqual(before)
})

test('a deletion that has to wait deletes only its passage', async () => {
  const { store, find } = await setUp()
  setOnline(store, false)
  const changes = { itemIds: ['6023', '6021'], deletedIds: ['6022'] }
  await store.dispatch(updatePlaylist({ playlistId: '602', ...changes }))
  const getIds = () => find(602)?.items.map(({ id }) => id)
  expect(getIds()).toEqual(['6023', '6021'])

  setOnline(store, true)
  await store.dispatch(getPlaylist('602'))
  expect(getIds()).toEqual(['6023', '6021'])
  // Meanwhile, another device may have put them into an order of its own.
  await store.dispatch(executeQueue())
  expect(getIds()).toEqual(['6021', '6023'])
})

test('a passage that is added while another one is deleted stays', async () => {
  const { store, find } = await setUp()
  await services.addRule({ method: 'PUT', path: '*/playlists/602', delay_ms: 200 })
  const deletion = store.dispatch(updatePlaylist({ playlistId: '602', deletedIds: ['6022'] }))
  await delay(100)
  const verse = { chapterStart: 5, chapterEnd: 5, verseStart: 1, verseEnd: 1 }
  const item = { ...verse, filesetId: 'ENGJXRN2SA', bookId: 'JHN' }
  await store.dispatch(addToPlaylist({ playlistId: '602', item }))
  await deletion
  await store.dispatch(getPlaylist('602'))
  expect(find(602)?.items).toMatchObject([{ id: '6021' }, { id: '6023' }, { chapterStart: 5 }])
})

test('a slow response to a new name brings back no passage that was deleted meanwhile', async () => {
  const { store, find } = await setUp()
  const body = { id: 602, name: 'Omega', items: [{ id: 6021 }, { id: 6022 }] }
  await services.addRule({ method: 'PUT', path: '*/playlists/602', body, delay_ms: 500, times: 1 })
  const renaming = store.dispatch(updatePlaylist({ playlistId: '602', name: 'Omega' }))
  await store.dispatch(updatePlaylist({ playlistId: '602', deletedIds: ['6022'] }))
  await renaming
  expect(find(602)?.items).toMatchObject([{ id: '6021' }, { id: '6023' }])
})

test('a translation marks the passages that its Bible lacks', async () => {
  const { store, find, ids } = await setUp()
  await store.dispatch(translatePlaylist({ playlistId: '604', bibleId: 'SPAR60' }))
  expect(find(ids()[0] ?? '')?.temporaryItems).toMatchObject([
    { bookId: 'JHN', filesetId: 'SPAR60N2SA', hasAudio: true },
    { bookId: 'PSA', filesetId: 'ENGJXRO2SA', hasAudio: false },
  ])
})

test('a draft lists every candidate, and holds those with audio', async () => {
  const { store, find, ids } = await setUp()
  const chapter = { bookId: 'JHN', chapterStart: 3, chapterEnd: 3, verseStart: 0, verseEnd: 0 }
  const candidates = [
    { ...chapter, filesetId: 'ENGKJV', hasAudio: false },
    { ...chapter, filesetId: 'ENGJXRN2DA', hasAudio: true },
  ]
  await store.dispatch(createDraftPlaylist({ name: 'Found', candidates }))
  expect(find(ids()[0] ?? '')).toMatchObject({
    items: [{ fullChapter: true }],
    temporaryItems: [{ hasAudio: false }, { fullChapter: true }],
  })
})

test.each([
  ['GET', 503],
  ['GET', 401],
  ['PUT', 503],
])('a change whose %s ends in %i is reported once', async (method, status) => {
  const { store } = await setUp()
  await services.addRule({ method, path: '*/playlists/601', status, body: { message: 'No' } })
  await reportFailure(
    store.dispatch(updatePlaylist({ playlistId: '601', deletedIds: ['6011', '6012'] })),
  )
  expect(show).toHaveBeenCalledTimes(1)
})
