import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { rtkApi } from './rtkApi'

const services = setUpLocalServices()
const { endpoints } = rtkApi

const userId = sampleUsers.ann.id
const chapter = { userId, bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
const verse = {
  bibleId: 'ENGJXR',
  bookId: 'JHN',
  bookName: 'John',
  chapter: 3,
  verseStart: 20,
  verseEnd: 20,
}
const note = { ...verse, notes: 'Private words' }

async function openChapter() {
  const { dispatch, getState } = createTestStore({ user: sampleUsers.ann })
  await Promise.all([
    dispatch(endpoints.getBookmarks.initiate(chapter)),
    dispatch(endpoints.getHighlights.initiate(chapter)),
    dispatch(endpoints.getNotes.initiate(chapter)),
  ])
  const shown = () =>
    [
      endpoints.getBookmarks.select(chapter)(getState()).data?.data ?? [],
      endpoints.getHighlights.select(chapter)(getState()).data?.data ?? [],
      endpoints.getNotes.select(chapter)(getState()).data?.data ?? [],
    ].flat()
  const nextTurn = () => new Promise((resolve) => setImmediate(resolve))

  return {
    dispatch,
    shown,
    ids: () =>
      shown()
        .map(({ id }) => id)
        .sort(),
    nextTurn,
    add: () => [
      dispatch(endpoints.addBookmark.initiate({ userId, bookmark: verse })),
      dispatch(
        endpoints.addHighlight.initiate({
          userId,
          highlight: { ...verse, highlightedColor: '#FFC445' },
        }),
      ),
      dispatch(endpoints.addNote.initiate({ userId, note })),
    ],
    remove: () => [
      dispatch(endpoints.deleteBookmark.initiate({ ...chapter, bookmarkId: 11 })),
      dispatch(endpoints.deleteHighlight.initiate({ ...chapter, highlightId: 501 })),
    ],
    /** Waits for the writes and for the lists that are refetched after them. */
    async settle(writes: PromiseLike<unknown>[]) {
      await Promise.all(writes)
      await nextTurn()
      await Promise.all(dispatch(rtkApi.util.getRunningQueriesThunk()))
    },
  }
}

it('shows additions and deletions at once, and then what the service has stored', async () => {
  const app = await openChapter()
  const writes = [...app.add(), ...app.remove()]
  await app.nextTurn()
  const added = () => app.shown().filter(({ verseStart }) => verseStart === 20)
  expect(added().map(({ id }) => String(id).slice(0, 5))).toEqual(['temp-', 'temp-', 'temp-'])
  expect(app.ids().filter(Number)).toEqual([12, 502, 503, 77, 78])

  await app.settle(writes)
  expect(added().filter(({ id, createdAt }) => Number(id) && createdAt)).toHaveLength(3)
  expect(app.ids()).toHaveLength(8)
})

it.each([
  ['refuses', () => services.addRule({ path: '*/users/*', status: 422, times: 0 })],
  ['is gone', () => services.setOffline(true)],
])('rolls them back when the service %s', async (_, fail) => {
  const app = await openChapter()
  const before = app.ids()
  await fail()
  await app.settle([...app.add(), ...app.remove()])
  expect(app.ids()).toEqual(before)
})

it('treats an empty response as a failure, not as a stored record', async () => {
  const app = await openChapter()
  const before = app.ids()
  await services.addRule({ path: '*/users/*', body: {}, times: 0 })
  const writes = app.add()
  await app.settle(writes)
  for (const write of writes) expect(await write).toHaveProperty('error')
  expect(app.ids()).toEqual(before)
})

it("sends a note's text in the body, and its change once the stored id is known", async () => {
  const app = await openChapter()
  const adding = app.dispatch(endpoints.addNote.initiate({ userId, note }))
  await app.nextTurn()
  const noteId = app.shown().at(-1)?.id ?? ''
  expect(noteId).toContain('temp-')
  const change = { userId, noteId, note: 'Private words again' }
  await app.settle([adding, app.dispatch(endpoints.updateNote.initiate(change))])

  const writes = (await services.requests('notes')).filter(({ method }) => method !== 'GET')
  expect(writes).toMatchObject([
    { method: 'POST', body: { notes: note.notes } },
    { method: 'PUT', body: { notes: change.note }, status: 200 },
  ])
  expect(JSON.stringify(writes.map(({ query }) => query))).not.toContain('Private')
})
