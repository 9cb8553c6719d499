import { action } from '@/core/actions'
import type { DataRetrievalTypes } from '@/core/appTypes'
import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { executeQueue } from '@/store/shared/queueActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import {
  createBookmark,
  deleteBookmark,
  getBookmarks,
  updateBookmark,
} from './bookmarks/bookmarkActions'
import {
  createHighlight,
  deleteHighlight,
  getHighlights,
  updateHighlight,
} from './highlights/highlightActions'
import { createNote, deleteNote, getNotes, updateNote } from './notes/noteActions'

const services = setUpLocalServices()
const { ann, ben } = sampleUsers

const range = { bibleId: 'ENGKJV', bookId: 'JHN', bookName: 'John', verseStart: 16, verseEnd: 18 }
const selection = { ...range, chapterStart: 3, verseText: 'For God so loved' }
const highlight = {
  ...range,
  chapter: 3,
  verseText: 'For God so loved',
  highlightStart: 1,
  highlightedWords: 4,
  highlightedColor: '#FFC445',
}
const note = { ...selection, title: 'John 3:16-18 • KJV', notes: 'first' }

async function resultOf<Result>(operation: Promise<Outcome<Result>>) {
  const outcome = await operation
  if (!outcome.ok) throw new Error(outcome.error.message)
  return outcome.result
}

function setUp(online: boolean, user = ben) {
  const store = createTestStore({ online, user })
  const { dispatch, getState } = store
  return {
    store,
    dispatch,
    getState,
    connect() {
      setOnline(store, true)
      return dispatch(executeQueue())
    },
    createAll: async () => ({
      bookmark: await resultOf(dispatch(createBookmark(selection))),
      highlight: await resultOf(dispatch(createHighlight(highlight))),
      note: await resultOf(dispatch(createNote(note))),
    }),
    listed() {
      const { bookmarks, highlights, notes } = getState()
      return [...bookmarks.bookmarks, ...highlights.highlights, ...notes.notes]
    },
    stored: () =>
      dispatch(async (_, __, api) => {
        const lists = [api.bookmarksGet, api.highlightsGet, api.notesGet]
        const responses = await Promise.all(lists.map((get) => get(user.id, { page: 1 })))
        return responses.map(({ data }) => data).flat()
      }),
  }
}

const writes = async () =>
  (await services.requests('/users/')).filter(({ method }) => method !== 'GET')

describe('writes', () => {
  it('stores what was made and changed offline once, with every field', async () => {
    const app = setUp(false)
    const made = await app.createAll()
    await app.dispatch(updateBookmark({ ...made.bookmark, verseText: 'changed' }))
    await app.dispatch(updateHighlight({ ...made.highlight, highlightedColor: '#D6000D' }))
    await app.dispatch(updateNote({ ...made.note, notes: 'second' }))
    const expected = [
      { bookName: 'John', chapter: 3, verse: 16, verseText: 'changed' },
      { ...highlight, highlightedColor: '#D6000D' },
      { ...range, chapter: 3, title: note.title, notes: 'second', createdAt: made.note.createdAt },
    ]
    expect(app.listed()).toMatchObject(expected)
    expect(await writes()).toEqual([])

    await app.connect()
    const stored = await app.stored()
    expect(stored).toMatchObject(expected)
    expect(stored[0]).toMatchObject(range)
    expect(app.listed().map(({ id }) => id)).toEqual(stored.map(({ id }) => id))
    expect((await writes()).map(({ method }) => method)).toEqual(['POST', 'POST', 'POST'])
    expect(JSON.stringify(await writes())).not.toContain('temp-')
  })

  it.each([
    ['stored records', true, 3],
    ['records that were never sent', false, 0],
  ])('deletes %s offline', async (_, wereStored, deletions) => {
    const app = setUp(wereStored)
    const made = await app.createAll()
    setOnline(app.store, false)
    await services.clearRequests()
    await app.dispatch(updateNote({ ...made.note, notes: 'needless' }))
    await app.dispatch(deleteBookmark(made.bookmark))
    await app.dispatch(deleteHighlight(made.highlight))
    await app.dispatch(deleteNote(made.note))
    expect(app.listed()).toEqual([])

    await app.connect()
    expect((await writes()).map(({ method }) => method)).toEqual(Array(deletions).fill('DELETE'))
    expect(await app.stored()).toEqual([])
  })

  it('replays the offline changes of stored records', async () => {
    const app = setUp(true)
    const made = await app.createAll()
    setOnline(app.store, false)
    await app.dispatch(updateBookmark({ ...made.bookmark, verseEnd: 17 }))
    await app.dispatch(updateHighlight({ ...made.highlight, highlightedColor: '#7FD713' }))
    await app.dispatch(updateNote({ ...made.note, notes: 'second' }))

    await app.connect()
    expect(await app.stored()).toMatchObject([
      { verseStart: 16, verseEnd: 17 },
      { highlightedColor: '#7FD713' },
      { notes: 'second' },
    ])
  })

  it.each([
    ['refused', { status: 422 }, 0],
    ['unanswered', { drop: true }, 3],
  ])('after %s replays, %i records are left', async (_, rule, left) => {
    const app = setUp(false)
    await app.createAll()
    await services.addRule({ path: '*/users/*', method: 'POST', times: 3, ...rule })
    await app.connect()
    expect(app.listed()).toHaveLength(left)

    await app.connect()
    expect(await app.stored()).toHaveLength(left)
    expect(app.listed()).toHaveLength(left)
  })

  it('keeps a record whose change or deletion is rejected, with the failure', async () => {
    const app = setUp(true)
    const made = await app.createAll()
    await services.addRule({ path: '*/users/*', status: 403, times: 0 })
    await app.dispatch(deleteBookmark(made.bookmark))
    await app.dispatch(deleteHighlight(made.highlight))
    await app.dispatch(updateNote({ ...made.note, notes: 'second' }))

    const state = { deleting: false, updating: false, error: { code: 403 } }
    expect(app.listed()).toMatchObject([{ state }, { state }, { state, notes: 'first' }])
  })
})

describe('lists', () => {
  it.each<['bookmarks' | 'notes', (type?: DataRetrievalTypes) => AppThunk<Promise<Outcome>>]>([
    ['bookmarks', getBookmarks],
    ['notes', getNotes],
  ])('pages through the %s, and starts over on a refresh', async (kind, load) => {
    const app = setUp(true, ann)
    await app.dispatch(load())
    await services.addRule({ path: `*${kind}`, status: 503 })
    await app.dispatch(load('NEXT_PAGE'))
    expect(app.getState()[kind].state).toMatchObject({ loadingMore: false, error: { code: 503 } })

    await app.dispatch(load('NEXT_PAGE'))
    expect(new Set(app.listed().map(({ id }) => id)).size).toBe(30)

    await app.dispatch(load('REFRESH'))
    expect(app.listed()).toHaveLength(15)
    const pages = ['1', '2', '2', '1'].map((page) => ({ query: { page } }))
    expect(await services.requests(kind)).toMatchObject(pages)
  })

  it('finds every stored spelling of blue, and requests the colours once', async () => {
    const app = setUp(true, ann)
    await app.dispatch(getHighlights({}))
    await app.dispatch(getHighlights({ color: '#04D2E7' }))

    const colors = app.getState().highlights.highlights.map((entry) => entry.highlightedColor)
    expect(colors).toEqual(Array(6).fill('#04D2E7'))
    expect(await services.requests('highlights')).toMatchObject([
      { path: '/society/api/users/highlights/colors' },
      { query: { query: '' } },
      { query: { color: '#1AC8E0,#04D2E7,#87adcc' } },
    ])
  })

  it('drops a response that arrives after its user has signed out', async () => {
    const app = setUp(true, ann)
    const load = app.dispatch(getNotes())
    app.dispatch(action('LOG_OUT'))
    app.dispatch(action('LOGIN_SUCCESS', { user: ben }))
    await load
    expect(await services.requests('/1001/notes')).toMatchObject([{ status: 200 }])
    expect(app.listed()).toEqual([])
  })
})
