import { isLoadDue } from '@/core/loadState'
import { delay } from '@/core/utils/delay'
import { setMyBible } from '@/features/catalogue/setMyBible'
import { files } from '@/platform/files/files'
import { deleteBooksCache, jsonCaches } from '@/store/shared/jsonCaches'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { getBibles, loadBible, loadBooks } from './bibleActions'
import { setBibleDefaults } from './bibleDefaultsActions'
import {
  getBibleById,
  getBibleCanBeDownloaded,
  getBooksOfBible,
  getCatalogueBibles,
  getIsBibleDue,
  getOrderedBooks,
} from './bibleSelectors'

const services = setUpLocalServices()
const requestedPaths = async (part: string) =>
  (await services.requests(part)).map(({ path }) => path.replace(/^\/\w+\/api\//, ''))

type Store = ReturnType<typeof createTestStore>

const until = (store: Store, isReached: (state: ReturnType<Store['getState']>) => unknown) =>
  new Promise<void>((resolve) => store.subscribe(() => isReached(store.getState()) && resolve()))

it('lists neither blacklisted Bibles nor those without text or audio', async () => {
  const store = createTestStore()
  await store.dispatch(getBibles())

  const ids = getCatalogueBibles(store.getState()).map(({ id }) => id)
  expect(ids).toEqual(expect.arrayContaining(['ENGKJV', 'ARBVDV']))
  expect(ids.filter((id) => ['ENGNIV', 'FINELC', 'PORVID', 'ITANOF'].includes(id))).toEqual([])
})

it("requests a listed Bible's details until they have loaded", async () => {
  const store = createTestStore()
  const isDue = () => getIsBibleDue(store.getState(), 'ENGKJV')
  await store.dispatch(getBibles())
  expect(isDue()).toBe(true)
  const load = store.dispatch(loadBible('ENGKJV'))
  expect(isDue()).toBe(false)
  await load
  expect(isDue()).toBe(false)
  expect(getBibleById(store.getState(), 'ENGKJV')?.books).toHaveLength(66)
})

describe('the download check', () => {
  it('checks the text and the preferred recording until one is downloadable', async () => {
    await services.addRule({ path: '/hlx/api/download/*_ET', status: 500, times: 0 })
    const store = createTestStore()
    await store.dispatch(loadBible('ENGJXR'))

    const requested = await requestedPaths('/download/')
    expect(requested.filter((path) => !path.endsWith('_ET'))).toEqual([
      expect.stringMatching(/2DA(16)?$/),
    ])
    expect(getBibleCanBeDownloaded(store.getState(), 'ENGJXR')).toBe(true)
  })

  it('keeps only an answered "no", so that a failed check is repeated', async () => {
    await services.addRule({ path: '/hlx/api/download/ENGJXR*', status: 500, times: 0 })
    const store = createTestStore()
    await Promise.all([store.dispatch(loadBible('ENGJXR')), store.dispatch(loadBible('SPABDA'))])

    const checkOf = (id: string) => getBibleById(store.getState(), id)?.downloadable?.state
    expect(checkOf('ENGJXR')?.retryTime).toBeGreaterThan(0)
    expect(checkOf('SPABDA')).toMatchObject({ error: false, retryTime: 0 })
  })

  it.each(['FRNTST', 'DEUAUD'])('offers %s, which lacks verses or music', async (id) => {
    const store = createTestStore()
    await store.dispatch(loadBible(id))
    expect(getBibleCanBeDownloaded(store.getState(), id)).toBe(true)
  })

  it.each(['SPABDA', 'ENGASV', 'PORVID'])('does not offer %s', async (id) => {
    const store = createTestStore()
    await store.dispatch(loadBible(id))

    expect(getBibleById(store.getState(), id)?.state.error).toBe(false)
    expect(getBibleCanBeDownloaded(store.getState(), id)).toBe(false)
  })
})

it.each([{ status: 404 }, { body: {} }])(
  'retries a load whose response was %j only on demand',
  async (response) => {
    await services.addRule({ path: '/hlx/api/bibles/ENGKJV*', times: 2, ...response })
    const store = createTestStore()
    await Promise.all([store.dispatch(loadBible('ENGKJV')), store.dispatch(loadBooks('ENGKJV'))])
    expect(getIsBibleDue(store.getState(), 'ENGKJV')).toBe(false)
    expect(isLoadDue(getBooksOfBible(store.getState(), 'ENGKJV')?.state)).toBe(false)

    void store.dispatch(loadBible('ENGKJV'))
    void store.dispatch(loadBooks('ENGKJV'))
    await until(
      store,
      (state) =>
        getBibleCanBeDownloaded(state, 'ENGKJV') && getOrderedBooks(state, 'ENGKJV').length,
    )
  },
)

it("takes the decision's verses from the default Bible when My Bible has no text", async () => {
  const store = createTestStore()
  await store.dispatch(setBibleDefaults(false))
  store.dispatch(setMyBible({ abbr: 'DEUAUD', name: 'Audio' }))
  await until(store, ({ decision }) => decision.verses.ENGJXR?.verses?.length)

  const { bibles, decision } = store.getState()
  expect(bibles.user).toMatchObject({ bibleId: 'DEUAUD', bookId: 'MAT', chapter: 1 })
  expect(decision.verses.DEUAUD?.state.loading).toBe(false)
})

it('keeps a copy of the books, which a slow write cannot restore after sign-out', async () => {
  const path = 'Tavora/json/books.json'
  const store = createTestStore()
  await store.dispatch(loadBooks('ARBVDV'))
  jsonCaches.books.flush()
  while (!(await files.exists(path))) await delay(10)
  expect(JSON.parse(await files.readText(path))).toHaveProperty('ARBVDV.byId.JHN')

  const { writeText } = files
  const slowWrite = jest.spyOn(files, 'writeText').mockImplementationOnce(async (...args) => {
    await delay(20)
    await writeText(...args)
  })
  jsonCaches.books(store.getState)
  jsonCaches.books.flush()
  while (!slowWrite.mock.calls.length) await delay(10)
  await deleteBooksCache()

  expect(await files.exists(path)).toBe(false)
})
