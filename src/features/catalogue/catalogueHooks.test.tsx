/*
 * Tests the hooks for chapter content, single Bibles and paged lists against local services and a
 * real store. Rules added to the services delay, drop or replace responses, and the recorded
 * requests show what was loaded. The tests share the `store` variable, which is filled anew before
 * each one, so a test must set up its user and connection before it renders a hook.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import type { Fileset } from '@/core/records/bible'
import { loadBible } from '@/features/bible/bibleActions'
import { useGetBible, useGetBook } from '@/features/bible/bibleHooks'
import {
  useGetAudioChapter,
  useGetChapterTimestamps,
  useGetTextChapter,
  type ChapterSource,
} from '@/features/bible/content/chapterContentHooks'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { jsonCaches } from '@/store/shared/jsonCaches'
import type { AppStore } from '@/store/shared/storeHooks'
import { setUpLocalServices } from '@dev/testing/localServices'
import { signInWithDownloadRecord } from '@dev/testing/sampleDownloads'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { useInfiniteBiblesQuery } from './bibles/useInfiniteBiblesQuery'

const services = setUpLocalServices()
let store: AppStore

beforeEach(() => {
  store = createTestStore()
})
// Clears the caches' timers.
afterEach(() => {
  jsonCaches.bibles.cancel()
  jsonCaches.books.cancel()
  // Drops the cached responses too. It runs inside `act` because hooks that are still mounted may
  // render again.
  act(() => void store.dispatch(rtkHlxApi.util.resetApiState()))
})

/**
 * `NoInfer` makes the hook alone decide the type of the props, so a wrong initial value is a type
 * error.
 */
function render<Props, Result>(hook: (props: Props) => Result, initialProps: NoInfer<Props>) {
  return renderHook(hook, {
    initialProps,
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  })
}

/**
 * A longer limit than the library's default, because the responses come from a service and some
 * are delayed on purpose.
 */
const soon = (check: () => void) => waitFor(check, { timeout: 10_000 })

describe('chapter content', () => {
  const filesets: Fileset[] = [
    { id: 'ENGJXRN_ET', type: 'text_plain', size: 'NT' },
    { id: 'ENGJXRN_TF', type: 'text_format', size: 'NT' },
    { id: 'ENGJXRN1SA', type: 'audio_stream', size: 'NT' },
  ]
  const john = (chapter: number): ChapterSource => ({
    bibleId: 'ENGJXR',
    bookId: 'JHN',
    chapter,
    testament: 'NT',
    filesets,
  })
  // Merges the results of three hooks into one object, so a single render shows whether audio,
  // timestamps and text belong to the same chapter.
  const useContent = (source: ChapterSource) => ({
    ...useGetAudioChapter(source),
    ...useGetChapterTimestamps({ ...source, filesetId: 'ENGJXRN1SA' }),
    ...useGetTextChapter(source),
  })

  it('never returns the content of another chapter', async () => {
    const { result, rerender } = render(useContent, john(1))
    await soon(() => expect(result.current.text.formattedVerses).toContain('JHN1_1'))
    await soon(() => expect(result.current.audio?.chapterStart).toBe(1))
    await soon(() =>
      expect(result.current.timestamps?.[0]).toMatchObject({ timestamp: 3, nextTimestamp: 6 }),
    )
    // The filesets hold no drama audio, so none may appear.
    expect(result.current.audio_drama).toBeUndefined()

    // Holds back the markup of chapter 2, so that its response arrives after the switch to chapter
    // 5.
    await services.addRule({ path: '/media/text/*/JHN/2.html', delay_ms: 500 })
    rerender(john(2))
    // Checked without waiting: the first render for chapter 2 must already be free of chapter 1's
    // content.
    expect(result.current.text).toMatchObject({
      verses: undefined,
      formattedVerses: null,
      isLoading: true,
    })
    expect(result.current.audio?.path).toBeUndefined()
    expect(result.current.timestamps).toBeUndefined()

    // Finds the request for chapter 2 in the API cache by the end of its argument.
    const slowPage = () =>
      Object.values(store.getState().rtkHlxApi.queries).find((query) =>
        String(query?.originalArgs).endsWith('/2.html'),
      )
    // The request must have begun before the chapter changes, or there would be no late response
    // to test.
    await soon(() => expect(slowPage()).toBeDefined())
    rerender(john(5))
    // Waits for the late response of chapter 2 before looking at the text, which must still be
    // that of chapter 5.
    await soon(() => expect(slowPage()?.status).toBe('fulfilled'))
    await soon(() => expect(result.current.text.formattedVerses).toContain('JHN5_1'))
  })

  it('falls back on the verses when the markup fails', async () => {
    // Fails the markup alone; the verses come from a different path.
    await services.addRule({ path: '/media/text/*', status: 404 })
    const { result } = render(useGetTextChapter, john(1))

    await soon(() => expect(result.current.text.isLoading).toBe(false))
    expect(result.current).toMatchObject({ hasFailed: false, text: { formattedVerses: null } })
    // John 1 has 51 verses, so the plain text is complete.
    expect(result.current.text.verses).toHaveLength(51)
  })

  it('reports a failure, and recovers when it may work again', async () => {
    await services.setOffline(true)
    const { result } = render(useGetTextChapter, john(1))
    await soon(() => expect(result.current.hasFailed).toBe(true))

    await services.setOffline(false)
    // Signals that failed loads may work again; the hook itself is not rendered anew by the test.
    act(retryFailed)
    await soon(() => expect(result.current.text.formattedVerses).toContain('JHN1_1'))
  })
})

describe('a Bible', () => {
  it('that the platform does not know is requested once', async () => {
    const { result, rerender } = render(useGetBible, 'XXXNON')
    expect(result.current.booksLoading).toBe(true)
    await soon(() => expect(result.current).toMatchObject({ booksLoading: false, hasFailed: true }))
    rerender('XXXNON')

    // Waits for the books to settle before counting, so that a repeated request would be included.
    await soon(() => expect(store.getState().bibles.books.XXXNON?.state.loading).toBe(false))
    expect(await services.requests('/bibles/XXXNON')).toHaveLength(2)
  })

  it('comes from its download while there is no connection and no catalogue', async () => {
    // Set before rendering, as the hook would otherwise start a request at once.
    setOnline(store, false)
    signInWithDownloadRecord(store, sampleUsers.ann)
    const { result } = render(useGetBible, 'ENGKJV')

    // No waiting here: the downloaded record has to be there on the first render.
    expect(result.current).toMatchObject({
      booksLoading: false,
      bible: { name: 'King James' },
      books: [
        { id: 'RUT', name: 'Ruth' },
        { id: 'JHN', chapters: [{ id: 1 }, { id: 2 }, { id: 3 }] },
      ],
    })
    // Nothing may be requested without a connection.
    expect(await services.requests()).toEqual([])
  })

  it('comes from its download while the platform does not respond', async () => {
    signInWithDownloadRecord(store, sampleUsers.ann)
    await services.setOffline(true)
    const { result } = render(useGetBible, 'ENGKJV')
    // Here the store still believes it is connected, so requests are tried and fail. The download
    // must cover for them without a failure being reported.
    await soon(() =>
      expect(result.current).toMatchObject({
        hasFailed: false,
        bible: { name: 'King James' },
        books: [{ id: 'RUT' }, { id: 'JHN' }],
      }),
    )
  })
})

it("lists a download's books while the platform's are slow, and still waits for the others", async () => {
  signInWithDownloadRecord(store, sampleUsers.ann)
  // Loaded in advance, so the list of books is what remains slow.
  await store.dispatch(loadBible('ENGKJV'))
  await services.addRule({ path: '*/book', delay_ms: 4000 })
  // Matthew is not in the download, so this book has to come from the platform.
  const { result } = render((bookId: string) => useGetBook('ENGKJV', bookId), 'MAT')
  await soon(() => expect(result.current.books).toMatchObject([{ id: 'RUT' }, { id: 'JHN' }]))
  // Both flags stay true while the download's books are listed, since neither the full list nor
  // the wanted book has arrived.
  expect(result.current).toMatchObject({ bookLoading: true, booksLoading: true })
  await soon(() =>
    expect(result.current).toMatchObject({ book: { id: 'MAT' }, bookLoading: false }),
  )
})

describe("a language's Bibles, page by page", () => {
  it('retries a failed page, and stops at the last', async () => {
    // Spanish has 60 rows here, which arrive as pages of 25, 25 and 10.
    const { result } = render(useInfiniteBiblesQuery, 'spa')
    await soon(() => expect(result.current.rows).toHaveLength(25))

    await services.addRule({ path: '/hlx/api/bibles', drop: true })
    act(() => result.current.fetchNextPage())
    // A further page must not show the whole list as loading.
    expect(result.current).toMatchObject({ isLoading: false, isLoadingMore: true })
    await soon(() => expect(result.current.hasFailed).toBe(true))

    act(retryFailed)
    await soon(() => expect(result.current.rows).toHaveLength(50))
    act(() => result.current.fetchNextPage())
    await soon(() => expect(result.current.rows).toHaveLength(60))

    // After the last page there is no failure to repeat, so this must not start a request.
    act(retryFailed)
    expect(result.current.isLoadingMore).toBe(false)
    // Page 2 appears twice, once for the dropped request and once for its retry. The match also
    // fixes the number of requests, so a fourth page would fail the test.
    expect(await services.requests('/bibles')).toMatchObject(
      ['1', '2', '2', '3'].map((page) => ({ query: { page } })),
    )
  })

  it('keeps loading pages while no row may be shown', async () => {
    // Without filesets this Bible has nothing to offer, so it gets no row.
    const hidden = { abbr: 'ENGASV', iso: 'eng', name: 'Hidden', filesets: {} }
    const page = (data: object[]) => ({ data, meta: { pagination: { last_page: 2 } } })
    await services.addRule({ path: '/hlx/api/bibles', body: page([{ ...hidden, abbr: 'ENGKJV' }]) })
    await services.addRule({ path: '/hlx/api/bibles', body: page(Array<object>(25).fill(hidden)) })
    const { result } = render(useInfiniteBiblesQuery, 'eng')

    await soon(() => expect(result.current.isLoading).toBe(false))
    expect(result.current.rows).toMatchObject([{ abbr: 'ENGKJV' }])
  })

  it('drops the stale response for an earlier language', async () => {
    // Applies to two requests, which covers the first page of both languages.
    await services.addRule({ path: '/hlx/api/bibles', delay_ms: 300, times: 2 })
    const { result, rerender } = render(useInfiniteBiblesQuery, 'spa')
    // Changes the language while the Spanish request is still waiting.
    rerender('deu')

    // Waits until no request is running, so the Spanish response has arrived and had its chance to
    // appear.
    await soon(() => expect(store.dispatch(rtkHlxApi.util.getRunningQueriesThunk())).toEqual([]))
    await soon(() => expect(result.current.rows.map(({ iso }) => iso)).toEqual(['deu', 'deu']))
  })
})
