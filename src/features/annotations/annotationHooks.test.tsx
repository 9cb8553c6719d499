/*
 * Runs the chapter bookmark hook and the highlight search hook against a test store and local
 * services whose rules delay or fail requests. The chapter tests start from openChapter, which
 * loads chapter 1 and returns helpers that all work on the same store and rendered hook.
 * Assertions look at three places: what the hook returns, what the store holds, and which requests
 * the service received.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { rtkApi } from '@/services/rtkApi'
import type { AppStore } from '@/store/shared/storeHooks'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { useGetChapterBookmarks } from './annotationHooks'
import { useGetHighlightsForSearch } from './annotationListHooks'
import { deleteOnceStored } from './deletionMarks'

const services = setUpLocalServices()
const { ann } = sampleUsers
const userId = ann.id
const book = { bibleId: 'ENGJXR', bookId: 'PRO' }
/**
 * By default waitFor gives up after one second, too early for creates that the rules below hold
 * back for 1000 or 1500 ms.
 */
const patience = { timeout: 10_000 }

/**
 * The wrapper closes over the store, so the hook reads the same store that a test dispatches to.
 */
const within = (store: AppStore) =>
  function Wrapper({ children }: React.PropsWithChildren) {
    return <Provider store={store}>{children}</Provider>
  }

/** Ann has a bookmark on verse 1 of each chapter. */
async function openChapter() {
  const store = createTestStore({ user: ann })
  const { result, rerender } = renderHook(
    (chapter: number) => useGetChapterBookmarks({ userId, ...book, chapter }),
    { wrapper: within(store), initialProps: 1 },
  )
  // Reads result.current on each call, so it follows every render. It gives undefined while there
  // is no list, which differs from an empty one.
  const verses = () => result.current.bookmarks?.map(({ chapter, verse }) => `${chapter}:${verse}`)
  const expectVerses = (...expected: string[]) =>
    waitFor(() => expect(verses()).toEqual(expected), patience)
  await expectVerses('1:1')

  async function add(verseStart: number) {
    const bookmark = { ...book, bookName: 'Proverbs', chapter: 1, verseStart }
    act(() => void store.dispatch(rtkApi.endpoints.addBookmark.initiate({ userId, bookmark })))
    // Polls every millisecond in order to return while the new bookmark still has its temporary
    // id, which takeBackLast requires.
    await waitFor(() => expect(verses()).toHaveLength(2), { interval: 1 })
  }
  function takeBackLast() {
    // The new bookmark is expected last. The check on its id proves that the create has not been
    // answered yet; otherwise the test would cover an ordinary deletion.
    const last = result.current.bookmarks?.at(-1)
    expect(last?.id).toContain('temp-')
    if (last) act(() => void store.dispatch(deleteOnceStored('BOOKMARK', last)))
  }
  return { store, result, turnTo: rerender, verses, expectVerses, add, takeBackLast }
}

const deletions = async () =>
  (await services.requests('bookmarks')).filter(({ method }) => method === 'DELETE')

it('deletes a bookmark that was removed before it had an id, and none in the next chapter', async () => {
  const app = await openChapter()
  // The rule must be in place before the create is sent. Its delay leaves time to take the
  // bookmark back and turn the page first.
  await services.addRule({ path: '*bookmarks', method: 'POST', delay_ms: 1500 })
  await app.add(1)
  app.takeBackLast()

  app.turnTo(2)
  // Chapter 1's list must not linger under chapter 2: until the new list arrives there is none,
  // and the hook reports loading.
  expect([app.verses(), app.result.current.bookmarksLoading]).toEqual([undefined, true])
  await app.expectVerses('2:1')
  // The mark for verse 1 of chapter 1 is still held here, while chapter 2 shows its own verse 1. A
  // mark compared by verse alone would have hidden 2:1.
  expect(app.store.getState().bookmarks.markedForDeletion).toMatchObject([{ verse: 1 }])

  await waitFor(async () => expect(await deletions()).toHaveLength(1), patience)
  // The deletion must name the id in the service's form, not the temporary one the bookmark had
  // when it was removed.
  expect((await deletions())[0]).toMatchObject({
    path: expect.stringMatching(/\/100001$/) as string,
  })
  app.turnTo(1)
  await app.expectVerses('1:1')
})

it('lets a verse be bookmarked again after a create that was undone has failed', async () => {
  const app = await openChapter()
  await services.addRule({ path: '*bookmarks', method: 'POST', delay_ms: 1000, status: 422 })
  await app.add(7)
  app.takeBackLast()
  // The bookmark disappears at once, before the delayed create has failed.
  expect(app.verses()).toEqual(['1:1'])
  await waitFor(
    () => expect(app.store.getState().bookmarks.markedForDeletion).toEqual([]),
    patience,
  )

  await app.add(7)
  await waitFor(() => expect(app.result.current.bookmarks?.[1]?.createdAt).toBeDefined(), patience)
  // The failed create left nothing on the service to delete, so no deletion may have been sent for
  // it.
  expect(await deletions()).toEqual([])
})

it('shows offline what each chapter last had, not its deleted last bookmark', async () => {
  const app = await openChapter()
  app.turnTo(2)
  await app.expectVerses('2:1')
  const deletion = {
    userId,
    ...book,
    chapter: 2,
    bookmarkId: app.result.current.bookmarks?.[0]?.id ?? 0,
  }
  await act(
    async () => void (await app.store.dispatch(rtkApi.endpoints.deleteBookmark.initiate(deletion))),
  )

  await act(async () => setOnline(app.store, false))
  // An empty list, not undefined: chapter 2 is known to have no bookmarks left.
  expect(app.verses()).toEqual([])
  await act(async () => app.turnTo(1))
  expect(app.verses()).toEqual(['1:1'])
})

it('loads a list once, not again after a failure, but again for another search text', async () => {
  await services.addRule({ path: '*/1001/highlights', status: 503 })
  const store = createTestStore({ user: ann })
  const { result, rerender } = renderHook(
    (text: string) => useGetHighlightsForSearch(undefined, text),
    {
      wrapper: within(store),
      initialProps: '',
    },
  )
  // Waits for the first load to fail, so that the new text is not set while that load is still
  // running.
  await waitFor(() => expect(store.getState().highlights.state.error).toBeTruthy(), patience)

  rerender('psalm')
  await waitFor(() => expect(result.current.highlights).toHaveLength(1), patience)
  const requests = await services.requests('/1001/highlights')
  // toMatchObject also compares the length of arrays, so a repeated request for the first text
  // would fail here.
  expect(requests).toMatchObject([{ query: { query: '' } }, { query: { query: 'psalm' } }])
})
