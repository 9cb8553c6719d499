/*
 * Feeds damaged, partial or non-JSON bodies through a mocked `fetch` and checks what is repaired,
 * dropped, refused or cached. `respondWith` installs the answer and returns a fresh store, so it
 * has to run before the request under test. Tests of thunks and queries dispatch to a store and
 * read its state or the result, while those that call `api` directly use a client with a fixed
 * token and no store.
 */
import { getMappedHighlights, getMappedNotes } from '@/components/rows/annotationRows'
import { getPublicIpAddress } from '@/core/publicIp'
import { getBibleCopyright, loadBible, loadBooks } from '@/features/bible/bibleActions'
import { getBibleLoadState, getBookById, getBooksOfBible } from '@/features/bible/bibleSelectors'
import { getPlan } from '@/features/plans/planActions'
import { savePlaylistChanges } from '@/features/playlists/savePlaylistChanges'
import { createApi } from '@/services/api'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { createTestStore } from '@dev/testing/testStore'

const { endpoints } = rtkHlxApi
const api = createApi(() => 'token')
const GATEWAY = '<html><body>Please sign in to the network</body></html>'
const VERSE = '<span class="v JHN3_16">For God</span>'
const bible = { abbr: 'ENGKJV', name: 'King James', language: 'English', iso: 'eng' }
const john = { book_id: 'JHN', name: 'John', testament: 'NT', chapters: [1, 2] }

/**
 * A string is sent as it is, which allows bodies that are not JSON. The status is the default 200,
 * so only the body can reveal the damage. A new `Response` is built per call because a body can be
 * read only once.
 */
function respondWith(body: unknown) {
  const text = typeof body === 'string' ? body : JSON.stringify(body)
  jest.spyOn(globalThis, 'fetch').mockImplementation(() => Promise.resolve(new Response(text)))
  return createTestStore()
}

// Real timers are put back here because the last test installs fake ones and may fail before its
// end.
afterEach(() => {
  jest.restoreAllMocks()
  jest.useRealTimers()
})

// A list with no usable entry must count as an error, not as a Bible without books, and
// `cacheUntil` stays 0 so that the failure is not kept as a result.
it.each([
  ['a gateway page', GATEWAY],
  ['an empty body', ''],
  ['a null list', { data: null }],
  ['only unusable books', { data: [null, { ...john, chapters: null }] }],
])('counts %s as a failed load and caches nothing', async (_, body) => {
  const { dispatch, getState } = respondWith(body)
  await dispatch(loadBooks('ENGKJV'))
  const { error, loading, cacheUntil } = getBooksOfBible(getState(), 'ENGKJV')?.state ?? {}
  expect([Boolean(error), loading, cacheUntil]).toEqual([true, false, 0])
})

// Chapters end up as numeric ids whichever form they arrive in: `'1'` becomes `{ id: 1 }`, and
// with `chapters: null` they come from `verses_count`. The neighbour has no `book_id` and must not
// take John down with it.
it.each([
  ['numbers as text', { chapters: ['1', '2'] }],
  [
    'null chapters',
    { chapters: null, verses_count: [1, 2].map((chapter) => ({ chapter, verses: 9 })) },
  ],
  ['null optional fields', { content_types: null, book_order: null, verses_count: null }],
])('keeps a book with %s, and drops its unusable neighbour', async (_, damage) => {
  const { dispatch, getState } = respondWith({ data: [{ name: 'No id' }, { ...john, ...damage }] })
  await dispatch(loadBooks('ENGKJV'))
  expect(getBooksOfBible(getState(), 'ENGKJV')?.newTestamentOrder).toEqual(['JHN'])
  expect(getBookById(getState(), 'ENGKJV', 'JHN')?.chapters).toEqual([{ id: 1 }, { id: 2 }])
})

it('requests a list that has lost a book again soon, and keeps a book that it had', async () => {
  const books = (chapters: unknown) => ({ data: [john, { ...john, book_id: 'ACT', chapters }] })
  // The three loads share this store, and `load` ignores the one that `respondWith` returns.
  // Otherwise the last load would have no earlier `ACT` to keep.
  const { dispatch, getState } = createTestStore()
  async function load(response: object) {
    respondWith(response)
    await dispatch(loadBooks('ENGKJV'))
    const stored = getBooksOfBible(getState(), 'ENGKJV')
    // Due soon means at most a minute from now.
    const isDueSoon = (stored?.state.cacheUntil ?? 0) <= Date.now() + 60_000
    return [stored?.newTestamentOrder.join(), isDueSoon]
  }

  expect(await load(books(null))).toEqual(['JHN', true])
  expect(await load(books([1]))).toEqual(['JHN,ACT', false])
  expect(await load(books(null))).toEqual(['JHN,ACT', true])
})

// An item without a book is kept, since its id is enough to send it back. Without an id it cannot
// be kept, so the whole response is refused rather than shortened by one item.
it('drops no item of a playlist, which its next reordering would delete', async () => {
  const item = { id: 1, book_id: 'JHN', chapter_start: 3 }
  respondWith({ id: 6, items: [item, { id: 2, book_id: null }] })
  expect((await api.playlistGet(6)).items).toMatchObject([{ id: 1 }, { id: 2 }])

  respondWith({ id: 6, items: [item, { ...item, id: null }] })
  await expect(api.playlistGet(6)).rejects.toThrow('Unusable response')
})

it('opens a plan with a day that has no playlist yet', async () => {
  const day = { id: 581, playlist_id: 901 }
  // The first day lacks the `playlist` field and the second has null there. Both must get an empty
  // list of items and keep their playlist id, as text.
  const days = [day, { ...day, id: 582, playlist: null }]
  const { dispatch, getState } = respondWith({ id: 58, name: 'New', days })
  expect(await dispatch(getPlan('58'))).toMatchObject({ ok: true })
  expect(getState().plans.USER.plans[0]?.days).toMatchObject(
    days.map(() => ({ playlistId: '901', playlist: { items: [] } })),
  )
})

it("sends back a playlist without the link that the service's response lacks", async () => {
  respondWith({ id: 6, name: 'Six', items: [] })
  await savePlaylistChanges(api, '6', { name: 'New' })
  // The first request is skipped; the second carries the update. The comparison is exact, so an
  // additional key in the body, even one holding null, would fail the test.
  const [, update] = jest.mocked(fetch).mock.calls
  expect(JSON.parse(update?.[1]?.body as string)).toEqual({ name: 'New', items: '-1' })
})

it.each([
  ['no filesets', null, 0],
  ['a dropped fileset', { 'hlx-prod': [{ id: 'A', type: 'text_json' }, { id: 'B' }] }, 1],
  ['usable filesets', { 'hlx-prod': [{ id: 'A', type: 'text_json' }] }, 720],
])('caches a Bible with %s only as long as it deserves', async (_, filesets, minutes) => {
  const { dispatch, getState } = respondWith({ data: { ...bible, filesets } })
  await dispatch(loadBible('ENGKJV'))
  const { cacheUntil = 0, retryTime = 0 } = getBibleLoadState(getState(), 'ENGKJV') ?? {}
  // A retry time that is set takes precedence over the cache time. Rounding hides the milliseconds
  // that the test itself takes, so 0 stands for a time less than half a minute ahead, and 720 for
  // twelve hours.
  expect(Math.round(((retryTime || cacheUntil) - Date.now()) / 60_000)).toBe(minutes)
})

// `B` has no type, and the type of `C` is a name that plain objects inherit, so a careless lookup
// would find it. Arrays are matched by length too, which proves that both are gone. An empty
// `meta` becomes page 1 of 1.
it('mends filesets and paging, and lets unknown fields pass', async () => {
  const filesets = {
    'hlx-prod': [
      { id: 'A', type: 'text_json', size: null },
      { id: 'B' },
      { id: 'C', type: 'constructor' },
    ],
  }
  const { dispatch } = respondWith({ data: [{ ...bible, filesets, novel: 1 }], meta: {} })
  expect(await dispatch(endpoints.getBibles.initiate({})).unwrap()).toMatchObject({
    data: [{ novel: 1, filesets: { hlxProd: [{ id: 'A', size: '' }] } }],
    meta: { pagination: { currentPage: 1, lastPage: 1 } },
  })
})

// The first note has neither a Bible nor a place and gets an empty title instead of a broken one;
// the second has a place but no text.
it('lists old notes that name no place, and highlights without a colour', async () => {
  const verse = { id: 7, bible_id: 'ENGKJV', book_id: 'JHN', chapter: 3, verse_start: 16 }
  respondWith({ data: [{ id: 1, bible_id: null, notes: 'Old' }, verse] })
  const notes = await api.annotationsGet('notes', 1, {})
  expect(getMappedNotes(notes.data)).toMatchObject([
    { title: '', description: 'Old' },
    { title: 'JHN 3:16 • KJV', description: '' },
  ])

  respondWith({ data: [verse] })
  const highlights = await api.annotationsGet('highlights', 1, {})
  expect(getMappedHighlights(highlights.data)).toMatchObject([{ color: '#FFC445' }])
})

// Missing organizations and null logos both become empty lists.
it.each([
  [{}, []],
  [{ organizations: [{ id: 7, logos: null }] }, [{ logos: [], translations: [] }]],
])('completes the copyright notice %j', async (copyright, organizations) => {
  const { dispatch, getState } = respondWith([{ type: 'text_plain', copyright }])
  await dispatch(getBibleCopyright('ENGKJV'))
  expect(getState().bibles.bibles.byId.ENGKJV?.copyright?.copyrights).toMatchObject([
    { copyright: '', organizations },
  ])
})

// The stray `</b>` closes nothing, so 20,000 `div` elements stay open inside each other. That body
// does contain a verse, which leaves the depth as the reason to refuse it; the gateway page has no
// verse.
it.each([
  ['a long chapter', `<p>${VERSE}<br></p>`.repeat(600), true],
  ['a gateway page', GATEWAY, false],
  ['endless nesting', '<div></b>'.repeat(20_000) + VERSE, false],
])('judges %s as markup', async (_, html, isUsable) => {
  const query = endpoints.getChapterMarkup.initiate('https://example.org/3.html')
  expect((await respondWith(html).dispatch(query)).isSuccess).toBe(isUsable)
})

// These rejections must carry no `code`, even when the body is valid JSON that holds an error. An
// empty body, by contrast, is a normal answer to a deletion.
it('takes a gateway page neither for a stored write nor for the public IP', async () => {
  respondWith(GATEWAY)
  await expect(api.noteUpdate(1, { id: 7, notes: 'Text' })).rejects.not.toHaveProperty('code')
  await expect(api.noteDelete(1, 7)).rejects.not.toHaveProperty('code')
  expect(await getPublicIpAddress()).toBe(false)

  respondWith({ error: { message: 'Upstream timed out' } })
  await expect(api.noteDelete(1, 7)).rejects.not.toHaveProperty('code')

  respondWith('')
  await expect(api.noteDelete(1, 7)).resolves.toEqual({})
})

// The body has six bytes, because `é` takes two, and they arrive one by one. With pauses of 25 s
// it takes 150 s and still succeeds, so the limit applies to each silence and not to the total.
// The split `é` also shows that decoding continues across chunks.
it.each([
  [25_000, 'resolved'],
  [35_000, 'rejected'],
])('has a body that pauses for %i ms at a time %s', async (pause, outcome) => {
  // The fake timers come first, since the stream sets its timers as soon as it is constructed.
  jest.useFakeTimers()
  const bytes = new TextEncoder().encode('["é"]')
  const body = new ReadableStream({
    start(stream) {
      bytes.forEach((byte, at) => setTimeout(() => stream.enqueue(Uint8Array.of(byte)), at * pause))
      setTimeout(() => stream.close(), bytes.length * pause)
    },
  })
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(body))
  // The rejection is handled before the clock moves, so it cannot surface as an unhandled one.
  const result = api.noteDelete(1, 7).then(String, () => 'rejected')
  // Beyond the 210 s that the slower body needs.
  await jest.advanceTimersByTimeAsync(300_000)
  expect(await result).toBe(outcome === 'resolved' ? 'é' : outcome)
})
