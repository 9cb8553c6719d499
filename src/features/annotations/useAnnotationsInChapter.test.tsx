import { act, renderHook, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import type { ChapterPlace } from '@/core/records/bible'
import { createTempId } from '@/core/temporaryIds'
import { delay } from '@/core/utils/delay'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import type { AppStore } from '@/store/shared/storeHooks'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { useAnnotationsInChapter } from './useAnnotationsInChapter'
import { getOfflineCopy, loadOfflineCopy } from './offlineCopies'
import { useAnnotationPages } from './useAnnotationPages'
import { writeAnnotation } from './writeAnnotation'

const RETRY_DURATION = 200
jest.mock('@/core/loadState', () => ({
  ...jest.requireActual<object>('@/core/loadState'),
  DEFAULT_RETRY_DURATION: 200,
}))

const services = setUpLocalServices()
const { ann } = sampleUsers
const book = { bibleId: 'ENGJXR', bookId: 'PRO' }
const patience = { timeout: 10_000 }

const within = (store: AppStore) =>
  function Wrapper({ children }: React.PropsWithChildren) {
    return <Provider store={store}>{children}</Provider>
  }

/** Ann has a bookmark on verse 1 of each chapter. */
async function openChapter() {
  const store = createTestStore({ user: ann })
  const { result, rerender } = renderHook(
    (place: ChapterPlace) => useAnnotationsInChapter(place).bookmarks,
    {
      wrapper: within(store),
      initialProps: { ...book, chapter: 1 },
    },
  )
  const verses = () => result.current.shown.map(({ chapter, verse }) => `${chapter}:${verse}`)
  const expectVerses = (...expected: string[]) =>
    waitFor(() => expect(verses()).toEqual(expected), patience)
  await expectVerses('1:1')

  function add(verse: number) {
    const bookmark = { ...book, id: createTempId(), bookName: 'Proverbs', chapter: 1, verse }
    act(() => void store.dispatch(writeAnnotation('bookmarks', 'CREATE', bookmark)))
  }
  function removeLast() {
    const last = result.current.shown.at(-1)
    if (last) act(() => void store.dispatch(writeAnnotation('bookmarks', 'DELETE', last)))
  }
  const settle = () =>
    waitFor(() => expect(store.getState().annotationSync.pending).toEqual([]), patience)
  const turnTo = (chapter: number) => rerender({ ...book, chapter })
  return { store, result, turnTo, verses, expectVerses, add, removeLast, settle }
}

const deletions = async () =>
  (await services.requests('bookmarks')).filter(({ method }) => method === 'DELETE')

it('deletes a bookmark that was removed before it had an id, and none in the next chapter', async () => {
  const app = await openChapter()
  await services.addRule({ path: '*bookmarks', method: 'POST', delay_ms: 500 })
  app.add(7)
  app.removeLast()
  app.turnTo(2)
  await app.settle()
  await app.expectVerses('2:1')

  expect(await deletions()).toMatchObject([{ path: expect.stringMatching(/\/100001$/) as string }])
  app.turnTo(1)
  await app.expectVerses('1:1')
})

it('lets a verse be bookmarked again after a create that was undone has failed', async () => {
  const app = await openChapter()
  await services.addRule({ path: '*bookmarks', method: 'POST', status: 422 })
  app.add(7)
  app.removeLast()
  expect(app.verses()).toEqual(['1:1'])
  await app.settle()

  app.add(7)
  await app.settle()
  expect(app.verses().sort()).toEqual(['1:1', '1:7'])
  expect(await deletions()).toEqual([])
})

it('keeps a write under way visible when a list arrives without it', async () => {
  const app = await openChapter()
  await services.addRule({ path: '*bookmarks', method: 'POST', delay_ms: 2000 })
  app.add(7)
  app.turnTo(1)
  await waitFor(() => expect(app.result.current.stored).toHaveLength(1), patience)
  expect(app.verses()).toEqual(['1:1', '1:7'])
  await app.settle()
})

it('requests a list again after a failure, but not after a refused token', async () => {
  const app = await openChapter()
  await services.addRule({ path: '*bookmarks', status: 503 })
  app.turnTo(2)
  await app.expectVerses('2:1')

  await services.expireTokens(ann.id)
  await services.clearRequests()
  app.turnTo(3)
  await act(() => delay(5 * RETRY_DURATION))
  expect(await services.requests('bookmarks')).toMatchObject([{ status: 401 }])
})

it('knows what the service has confirmed, also while another list fails', async () => {
  await services.addRule({ path: '*notes', status: 503, times: 0 })
  const app = await openChapter()
  await waitFor(() => expect(app.result.current.stored).toHaveLength(1), patience)
})

it('shows offline what each chapter last had, not its deleted last bookmark', async () => {
  const app = await openChapter()
  app.turnTo(2)
  await app.expectVerses('2:1')
  app.removeLast()
  await app.settle()

  await act(async () => setOnline(app.store, false))
  expect(app.verses()).toEqual([])
  await act(async () => app.turnTo(1))
  expect(app.verses()).toEqual(['1:1'])
})

it('finds every stored spelling of blue, and requests the colours once', async () => {
  const { result, rerender } = renderHook(
    (color: string) => useAnnotationPages('highlights', { color }),
    { wrapper: within(createTestStore({ user: ann })), initialProps: '#7FD713' },
  )
  await waitFor(() => expect(result.current.records).toHaveLength(2), patience)
  rerender('#04D2E7')
  await waitFor(() => expect(result.current.records).toHaveLength(6), patience)

  expect(await services.requests('highlights')).toMatchObject([
    { path: '/society/api/users/highlights/colors' },
    { query: { page: '1' } },
    { query: { page: '1', color: '#1AC8E0,#04D2E7,#87adcc' } },
  ])
})

it("shows the device's copy until the service has sent the whole list", async () => {
  const store = createTestStore({ user: ann })
  await store.dispatch(loadOfflineCopy('highlights'))
  const [deleted] = getOfflineCopy(store.getState(), 'highlights')
  const otherDevice = createTestStore({ user: ann })
  if (deleted) await otherDevice.dispatch(writeAnnotation('highlights', 'DELETE', deleted))

  await services.addRule({ path: '*highlights', delay_ms: 4000 })
  const { result } = renderHook(() => useAnnotationPages('highlights'), { wrapper: within(store) })
  expect(result.current.isLoading).toBe(true)
  await waitFor(() => expect(result.current.isLoading).toBe(false), { timeout: 5000 })
  expect(result.current.records).toHaveLength(16)
  await waitFor(() => expect(result.current.records).toHaveLength(15), { timeout: 5000 })
})

it("drops the device's copy when the list is refreshed", async () => {
  const store = createTestStore({ user: ann })
  await store.dispatch(loadOfflineCopy('notes'))
  setOnline(store, false)
  const { result } = renderHook(() => useAnnotationPages('notes'), { wrapper: within(store) })
  await act(async () => setOnline(store, true))
  await waitFor(() => expect(result.current.isLoadingMore).toBe(false), patience)
  expect(result.current.records).toHaveLength(40)
  act(() => result.current.refresh())
  await waitFor(() => expect(result.current.records).toHaveLength(30), patience)
})

it('requests the same page again after a failure, and starts over on a refresh', async () => {
  const { result } = renderHook(() => useAnnotationPages('notes'), {
    wrapper: within(createTestStore({ user: ann })),
  })
  const expectRecords = (count: number) =>
    waitFor(() => expect(result.current.records).toHaveLength(count), patience)
  // Two pages fill the window.
  await expectRecords(30)
  await services.addRule({ path: '*notes', status: 503 })
  act(() => result.current.fetchNextPage?.())
  await waitFor(() => expect(result.current.hasFailed).toBe(true), patience)

  act(retryFailed)
  await expectRecords(40)
  act(() => result.current.refresh())
  await expectRecords(30)
  const pages = ['1', '2', '3', '3', '1', '2'].map((page) => ({ query: { page } }))
  expect(await services.requests('notes')).toMatchObject(pages)
})
