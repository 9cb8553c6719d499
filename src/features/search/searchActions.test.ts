import { action } from '@/core/actions'
import { loadBible, loadBooks } from '@/features/bible/bibleActions'
import { getBibleById, getBooksOfBible } from '@/features/bible/bibleSelectors'
import { setUserBible } from '@/features/bible/locationActions'
import { downloadPaths } from '@/features/downloads/files/downloadPaths'
import { getInitialBible } from '@/features/downloads/tables/downloadRecords'
import { files } from '@/platform/files/files'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { parseReference } from './bibleText/parseReference'
import {
  checkBibleSearchAudio,
  searchAdd,
  searchClearResults,
  searchLibrary,
  searchMyBible,
} from './searchActions'

const services = setUpLocalServices()
const TEXT_SEARCH = '/hlx/api/search'
const nextPage = { retrievalType: 'NEXT_PAGE' } as const

type Store = ReturnType<typeof createTestStore>

async function storeWithBible(bibleId = 'ENGJXR') {
  const store = createTestStore({ user: sampleUsers.ann })
  store.dispatch(setUserBible({ bibleId }))
  await Promise.all([store.dispatch(loadBible(bibleId)), store.dispatch(loadBooks(bibleId))])
  return store
}

const found = (store: Store) => store.getState().search.bibles
const places = (store: Store) =>
  found(store).results.map((verse) => `${verse.bookId} ${verse.chapter}:${verse.verseStart}`)
const bookNames = (store: Store) => found(store).bibleBookResults.map(({ name }) => name)

it.each([
  ['John 3:16', { book: 'John', chapter: '3', verse: '16' }],
  ['1 John 3', { book: '1 John', chapter: '3' }],
  ['Genesis 1:', { book: 'Genesis', chapter: '1' }],
  ['John 3 16', { book: 'John 3', chapter: '16' }],
  ['Jn 3:16', undefined],
  ['Psalm 23:1-6', undefined],
])('reads "%s" as the reference %j', (query, reference) => {
  expect(parseReference(query)).toEqual(reference)
})

it('moves a repeated term to the front, and keeps one that differs in case', () => {
  const store = createTestStore()
  for (const term of ['love', 'hope', 'Love', 'love']) store.dispatch(searchAdd(term))
  expect(store.getState().search.recentSearches).toEqual(['love', 'Love', 'hope'])
})

it('counts the matching books once on every page, and keeps the rows when a page fails', async () => {
  const store = await storeWithBible()
  await store.dispatch(searchMyBible({ query: 'John' }))
  const { total } = found(store).state.meta
  await store.dispatch(searchMyBible({ query: 'John', ...nextPage }))
  await services.addRule({ path: TEXT_SEARCH, status: 503 })
  await store.dispatch(searchMyBible({ query: 'John', ...nextPage }))

  expect(bookNames(store)).toEqual(['John', '1 John', '2 John', '3 John'])
  expect(new Set(places(store)).size).toBe(50)
  expect(found(store).state).toMatchObject({
    loadingMore: false,
    error: { code: 503 },
    meta: { currentPage: 2, count: 29, total },
  })
})

it('keeps names, words and references to the chosen testament', async () => {
  const store = await storeWithBible()
  await store.dispatch(searchMyBible({ query: 'Jo', testament: 'newTestament' }))
  expect(bookNames(store)).toEqual(['John', '1 John', '2 John', '3 John'])
  expect(places(store)[0]).toMatch(/^MAT/)

  await store.dispatch(searchMyBible({ query: 'John 3:16', testament: 'oldTestament' }))
  expect(found(store)).toMatchObject({ results: [], state: { error: false } })
})

it('finds nothing in a testament that the Bible lacks', async () => {
  const book = { book_id: 'JHN', name: 'JOHN', testament: 'NT', book_order: 1, chapters: [1] }
  await services.addRule({ path: '/hlx/api/bibles/ENGJXR/book', body: { data: [book] } })
  const store = await storeWithBible()
  await store.dispatch(searchMyBible({ query: 'love', testament: 'oldTestament' }))
  expect(found(store)).toMatchObject({ results: [], state: { error: false, meta: { total: 0 } } })

  await store.dispatch(searchMyBible({ query: 'jo' }))
  expect(bookNames(store)).toEqual(['John'])
})

it.each([{}, { verses: { data: [] } }, { verses: { meta: { pagination: {} } } }])(
  'treats the response %j as a failure that leaves no results',
  async (body) => {
    const store = await storeWithBible()
    await store.dispatch(searchMyBible({ query: 'John' }))
    await services.addRule({ path: TEXT_SEARCH, body })
    await store.dispatch(searchMyBible({ query: 'love' }))
    expect(found(store)).toMatchObject({ results: [], bibleBookResults: [] })
    expect(found(store).state.error).toBeTruthy()
  },
)

describe('a late response', () => {
  const passage = { bookId: 'GEN', chapterStart: 22, chapterEnd: 22, verseStart: 2, verseEnd: 2 }
  const check = checkBibleSearchAudio([{ ...passage, filesetId: 'ENGJXRO2SA' }])

  it.each([
    ['first page', searchMyBible({ query: 'hope' }), {}],
    ['failure', searchMyBible({ query: 'hope' }), { status: 503 }],
    ['next page', searchMyBible({ query: 'love', ...nextPage }), {}],
    ['media check', check, {}],
  ])('changes nothing of a newer search: %s', async (_, operation, rule) => {
    const store = await storeWithBible()
    await store.dispatch(searchMyBible({ query: 'love' }))
    await services.addRule({ path: '/hlx/api/*', delay_ms: 200, ...rule })
    const late = store.dispatch<Promise<unknown>>(operation)
    await store.dispatch(searchMyBible({ query: 'John 3:16' }))
    await late

    expect(places(store)).toEqual(['JHN 3:16'])
    expect(found(store).state).toMatchObject({
      error: false,
      loadingMore: false,
    })
  })

  it('of the media check still matches the verses it was requested for after a next page', async () => {
    const store = await storeWithBible()
    await store.dispatch(searchMyBible({ query: 'love' }))
    const body = [{ fileset_id: 'ENGJXRO2SA', has_audio: true, book_id: null }]
    await services.addRule({ path: '*/check/types', body })
    await Promise.all([
      store.dispatch(check),
      store.dispatch(searchMyBible({ query: 'love', ...nextPage })),
    ])
    const [first, ...others] = found(store).results
    expect(first).toMatchObject({ bookId: 'GEN', filesetId: 'ENGJXRO2SA', hasAudio: true })
    expect(others.filter((verse) => verse.hasAudio === undefined)).toHaveLength(49)
  })

  it.each([
    ['the field is cleared', searchClearResults()],
    ['the user signs out', action('LOG_OUT')],
  ])('of the library is dropped once %s', async (_, interruption) => {
    const store = createTestStore({ user: sampleUsers.ann })
    await store.dispatch(searchLibrary('Easter'))
    expect(store.getState().search.library.notes).toMatchObject([{ id: '77' }])

    const late = store.dispatch(searchLibrary('Easter'))
    store.dispatch(interruption)
    await late
    expect(store.getState().search.library.notes).toEqual([])
  })
})

describe('without a connection', () => {
  const bibleId = 'SPAR60'
  const place = (bookId: string, chapter: number) => ({ bibleId, bookId, chapter })
  const verses = (bookId: string, chapter: number, ...texts: string[]) =>
    texts.map((verseText, at) => ({ bookId, chapter, verseStart: at + 1, verseText }))

  /** The downloads are all it holds: its catalogue is empty. */
  async function storeWithDownloads() {
    const online = (await storeWithBible(bibleId)).getState()
    const bible = getBibleById(online, bibleId)
    const books = getBooksOfBible(online, bibleId)
    if (!bible || !books) throw new Error('The sample Bible did not load.')
    const record = getInitialBible(bible, books)
    const downloads = {
      ...online.downloads,
      currentUserId: '1',
      bibles: { 1: { [bibleId]: record } },
    }
    const store = createTestStore({ online: false, preloadedState: { downloads } })
    store.dispatch(setUserBible({ bibleId }))

    const write = async (path: string, content: string) => {
      await files.makeFolder(path.slice(0, path.lastIndexOf('/')))
      await files.writeText(path, content)
    }
    const writeJohn = (chapter: number, ...texts: string[]) =>
      write(
        downloadPaths.contents(place('JHN', chapter)),
        JSON.stringify({ textChapter: { text: { verses: verses('JHN', chapter, ...texts) } } }),
      )
    await writeJohn(10, 'Su corazón')
    await writeJohn(2, 'Agua', 'Un CORAZON')
    await write(
      downloadPaths.oldFile(place('GEN', 1)),
      JSON.stringify({ processed: true, text: { verses: verses('GEN', 1, 'Mi corazón') } }),
    )
    // John 3 is another user's, and John 4 has lost its file.
    await writeJohn(3, 'Otro corazón')
    await writeJohn(5, ...Array<string>(501).fill('Aleluya'))
    for (const own of [place('GEN', 1), ...[10, 2, 4, 5].map((number) => place('JHN', number))]) {
      store.dispatch(action('WRITE_JSON_CHAPTER_SUCCESS', own))
    }
    return store
  }

  it.each([
    [{ query: 'corazón' }, ['GEN 1:1', 'JHN 2:2', 'JHN 10:1'], []],
    [{ query: 'corazon', testament: 'oldTestament' }, ['GEN 1:1'], []],
    [{ query: 'gén' }, [], ['Génesis']],
  ] as const)('%j searches the downloads of both layouts', async (search, wanted, books) => {
    const store = await storeWithDownloads()
    await store.dispatch(searchMyBible(search))
    expect([places(store), bookNames(store)]).toEqual([wanted, books])
    expect(found(store).state.meta.total).toBe(wanted.length + books.length)
  })

  it('gives a flood of matches page by page', async () => {
    const store = await storeWithDownloads()
    await store.dispatch(searchMyBible({ query: 'aleluya' }))
    expect([places(store).length, found(store).state.meta.total]).toEqual([500, 501])
    await store.dispatch(searchMyBible({ query: 'aleluya', retrievalType: 'NEXT_PAGE' }))
    expect(places(store).slice(499)).toEqual(['JHN 5:500', 'JHN 5:501'])
  })
})
