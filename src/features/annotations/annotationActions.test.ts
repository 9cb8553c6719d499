/*
 * Runs bookmarks, highlights and notes through the real actions, a test store with its offline
 * queue, and local services that log requests and can be told to fail. Each setUp call makes a
 * separate store, and connect brings it online and replays its queue. The first group compares
 * three things: the lists in the store, the records the service holds and the requests it
 * received. The second group covers how lists are loaded, shared and kept.
 */
import { action } from '@/core/actions'
import type { Outcome } from '@/core/thunkUtils'
import { executeQueue } from '@/store/shared/queueActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { annotationKinds } from './annotationRecords'
import { createBookmark, deleteBookmark, updateBookmark } from './bookmarks/bookmarkActions'
import { createHighlight, deleteHighlight, updateHighlight } from './highlights/highlightActions'
import { createNote, deleteNote, updateNote } from './notes/noteActions'
import { getWholeCopy, loadChapterList, loadOfflineCopy } from './offlineCopies'

const services = setUpLocalServices()
const { ann, ben } = sampleUsers

const range = { bibleId: 'ENGKJV', bookId: 'JHN', bookName: 'John', verseStart: 16, verseEnd: 18 }
/**
 * Bookmarks and notes are created with chapterStart, highlights with chapter. The records that
 * come out carry chapter in all three cases.
 */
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

/**
 * Unwraps a successful outcome. A failed one throws, so a test stops at the failed creation and
 * not at a later comparison.
 */
async function resultOf<Result>(operation: Promise<Outcome<Result>>) {
  const outcome = await operation
  if (!outcome.ok) throw new Error(outcome.error.message)
  return outcome.result
}

/**
 * Two calls with the same user act like two devices: separate stores, but the same records at the
 * service.
 */
function setUp(online: boolean, user = ben) {
  const store = createTestStore({ online, user })
  const { dispatch, getState } = store
  return {
    store,
    dispatch,
    getState,
    // The store has to be online before the queue is replayed, so the order matters.
    connect() {
      setOnline(store, true)
      return dispatch(executeQueue())
    },
    // Each creation is awaited before the next, so the requests and the values of the result come
    // in the order bookmark, highlight, note.
    createAll: async () => ({
      bookmark: await resultOf(dispatch(createBookmark(selection))),
      highlight: await resultOf(dispatch(createHighlight(highlight))),
      note: await resultOf(dispatch(createNote(note))),
    }),
    // Has the same order as createAll, because tests compare the two by position.
    listed() {
      const { bookmarks, highlights, notes } = getState()
      return [...bookmarks.offlineBookmarks, ...highlights.offlineHighlights, ...notes.offlineNotes]
    },
    // Asks the service directly through the thunk's api argument, past the lists in the store. The
    // order follows annotationKinds, and only the first page of each kind is read.
    stored: () =>
      dispatch(async (_, __, api) => {
        const responses = await Promise.all(
          annotationKinds.map((kind) => api.annotationsGet(kind, user.id, { page: 1 })),
        )
        return responses.map(({ data }) => data).flat()
      }),
  }
}

/**
 * Counts whatever has changed data since the log was last cleared; reads are left out.
 */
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
      {
        ...range,
        chapter: 3,
        title: note.title,
        verseText: note.verseText,
        notes: 'second',
        createdAt: made.note.createdAt,
      },
    ]
    // While offline, the changes show in the lists at once and nothing is sent.
    expect(app.listed()).toMatchObject(expected)
    expect(await writes()).toEqual([])

    await app.connect()
    const stored = await app.stored()
    expect(stored).toMatchObject(expected)
    // Checks the fields that the expected bookmark above leaves out, such as bibleId and verseEnd.
    expect(stored[0]).toMatchObject(range)
    // After the replay, the lists must carry the ids that the service gave.
    expect(app.listed().map(({ id }) => id)).toEqual(stored.map(({ id }) => id))
    // Three creations and three updates become three requests, because an update of an unsent
    // record is merged into its creation.
    expect((await writes()).map(({ method }) => method)).toEqual(['POST', 'POST', 'POST'])
    expect(JSON.stringify(await writes())).not.toContain('temp-')
  })

  it.each([
    ['stored records', true, 3],
    ['records that were never sent', false, 0],
  ])('deletes %s offline', async (_, wereStored, deletions) => {
    // The flag decides whether the records are made online. Stored ones need three DELETE requests
    // later; the others were never sent, so creation and deletion cancel out.
    const app = setUp(wereStored)
    const made = await app.createAll()
    setOnline(app.store, false)
    // Removes the creating requests from the log, so that only the replay is counted.
    await services.clearRequests()
    // This update must not be sent either, since the note is deleted before the replay.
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
    // Shortens the range from 16-18 to 16-17; the start must survive the replay.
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
    // Three uses cover one POST for each record. The second connect then meets no rule: unanswered
    // creations are sent again and stored, while refused ones have already left the lists.
    await services.addRule({ path: '*/users/*', method: 'POST', times: 3, ...rule })
    await app.connect()
    expect(app.listed()).toHaveLength(left)

    await app.connect()
    expect(await app.stored()).toHaveLength(left)
    expect(app.listed()).toHaveLength(left)
  })

  it('makes records once whose first responses were lost, as they were changed meanwhile', async () => {
    const app = setUp(false)
    const made = await app.createAll()
    // Here the service stores the records but its answers get lost, so the app still takes them
    // for unsent.
    await services.addRule({ path: '*/users/*', method: 'POST', times: 3, break_off: true })
    await app.connect()
    expect(await app.stored()).toHaveLength(3)

    setOnline(app.store, false)
    await app.dispatch(deleteBookmark(made.bookmark))
    await app.dispatch(updateNote({ ...made.note, notes: 'second' }))
    await app.connect()
    // The bookmark is gone and the note has its new text, each without a duplicate, so the replay
    // has to match its queued work to the records already stored.
    expect(await app.stored()).toMatchObject([highlight, { notes: 'second' }])
    expect(app.listed()).toMatchObject([highlight, { notes: 'second' }])
  })

  it('sends a highlight again where another device has meanwhile added one', async () => {
    const app = setUp(false)
    await app.dispatch(createHighlight(highlight))
    await services.addRule({ path: '*/highlights', method: 'POST', drop: true })
    await app.connect()
    // The other device marks the same words in another colour while the first highlight is still
    // waiting.
    await setUp(true).dispatch(createHighlight({ ...highlight, highlightedColor: '#D6000D' }))

    await app.connect()
    // Both must be there: the replay may not mistake the other device's highlight for its own.
    expect(await app.stored()).toMatchObject([{ highlightedColor: '#D6000D' }, highlight])
  })

  it('keeps a record whose change or deletion is rejected', async () => {
    const app = setUp(true)
    const made = await app.createAll()
    // With times set to 0 the rule does not run out, and all three requests below get the 403.
    await services.addRule({ path: '*/users/*', status: 403, times: 0 })
    const outcomes = [
      await app.dispatch(deleteBookmark(made.bookmark)),
      await app.dispatch(deleteHighlight(made.highlight)),
      await app.dispatch(updateNote({ ...made.note, notes: 'second' })),
    ]
    expect(outcomes).toMatchObject(Array(3).fill({ ok: false, error: { code: 403 } }))
    // The lists must equal the records as first made, with the note's old text.
    expect(app.listed()).toEqual(Object.values(made))
  })
})

describe('lists', () => {
  it('drops a response that arrives after its user has signed out', async () => {
    const app = setUp(true, ann)
    // Not awaited yet, so that the user changes while the request is under way.
    const load = app.dispatch(loadChapterList('notes', { ...range, chapter: 3 }))
    app.dispatch(action('LOG_OUT'))
    app.dispatch(action('LOGIN_SUCCESS', { user: ben }))
    await load
    // The status shows that the load itself succeeded, so the empty list below comes from dropping
    // its response.
    expect(await services.requests('/1001/notes')).toMatchObject([{ status: 200 }])
    expect(app.listed()).toEqual([])
  })

  it('fetches the offline copy once for all that ask for it at the same time', async () => {
    const app = setUp(true, ann)
    const copies = await Promise.all([
      app.dispatch(getWholeCopy('notes')),
      app.dispatch(getWholeCopy('notes')),
    ])
    expect(copies.map((copy) => copy?.length)).toEqual([40, 40])
    // Three requests bring all 40 notes. A second fetch for the second caller would add to them.
    expect(await services.requests('notes')).toHaveLength(3)
  })

  it('stay the same when the offline queue empties, so that they are not saved again', async () => {
    const app = setUp(true)
    await app.createAll()
    const { bookmarks, highlights, notes } = app.getState()
    app.dispatch(action('EXECUTE_QUEUE_SUCCESS'))
    const after = app.getState()
    // Compares references: an equal but newly made object would fail here.
    expect(after.bookmarks).toBe(bookmarks)
    expect(after.highlights).toBe(highlights)
    expect(after.notes).toBe(notes)
  })

  it('keeps the offline copy when a later page fails', async () => {
    const app = setUp(true, ann)
    await app.dispatch(loadOfflineCopy('notes'))
    const copy = app.getState().notes.offlineNotes
    expect(copy).toHaveLength(40)

    // The newest rule wins, so page 1 passes and page 2 fails.
    await services.addRule({ path: '*notes', status: 503 })
    await services.addRule({ path: '*notes', delay_ms: 1 })
    await app.dispatch(loadOfflineCopy('notes'))
    // Skips the three requests of the first, successful load.
    expect((await services.requests('notes')).slice(3)).toMatchObject([
      { status: 200 },
      { status: 503 },
    ])
    // The very same array must remain, so the page that did arrive may not replace or extend it.
    expect(app.getState().notes.offlineNotes).toBe(copy)
  })
})
