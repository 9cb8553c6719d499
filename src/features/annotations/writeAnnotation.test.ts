import { action } from '@/core/actions'
import { createTempId } from '@/core/temporaryIds'
import { delay } from '@/core/utils/delay'
import { logout } from '@/features/session/logoutActions'
import { executeQueue, throughQueue } from '@/store/shared/queueActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { firstVerseOf } from './annotationRecords'
import { withWrites } from './withWrites'
import { loadChapterList, loadOfflineCopy } from './offlineCopies'
import { writeAnnotation } from './writeAnnotation'

const services = setUpLocalServices()
const john3 = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
const newNote = (notes: string, verse = 20) => ({
  ...john3,
  id: createTempId(),
  bookName: 'John',
  verseStart: verse,
  verseEnd: verse,
  notes,
})

async function openChapter() {
  const store = createTestStore({ user: sampleUsers.ann })
  const { dispatch, getState } = store
  await dispatch(loadChapterList('notes', john3))
  const shown = () =>
    withWrites('notes', getState().notes.offlineNotes, getState().annotationSync.pending)
  const texts = () =>
    shown()
      .map(({ notes }) => notes)
      .sort()
  const easter = shown().find(({ id }) => id === 77) ?? newNote('')
  return { store, dispatch, getState, texts, easter }
}

/** Lets the next request reach the service, and passes its response through `deliver`. */
function interceptResponse(deliver: () => Promise<unknown>) {
  const send = fetch
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    const response = await send(...request)
    await deliver()
    return response
  })
}

afterEach(() => jest.restoreAllMocks())

it.each([
  ['refuses', { status: 422 }],
  ['is gone', { drop: true }],
])('shows writes at once, and takes them back when the service %s', async (_, rule) => {
  const { dispatch, texts, easter } = await openChapter()
  const before = texts()
  await services.addRule({ path: '*/users/*', times: 0, ...rule })
  const writes = [
    dispatch(writeAnnotation('notes', 'CREATE', newNote('New', 21))),
    dispatch(writeAnnotation('notes', 'DELETE', easter)),
  ]
  expect(texts()).toEqual(['Heard, never seen', 'New'])
  expect(await Promise.all(writes)).toMatchObject([{ ok: false }, { ok: false }])
  expect(texts()).toEqual(before)
})

it('ends a write that waits for another one when the token expires', async () => {
  const { dispatch, getState } = await openChapter()
  const error = { message: 'Expired', code: 401 }
  interceptResponse(async () => dispatch(action('VALIDATE_TOKEN_FAILED', { error })))
  const writes = ['One', 'Two'].map((text) =>
    dispatch(writeAnnotation('notes', 'CREATE', newNote(text))),
  )
  expect(await Promise.all(writes)).toMatchObject([{ ok: false }, { ok: false }])
  expect(getState().annotationSync.pending).toEqual([])
})

it('treats an empty response as a failure, not as a stored record', async () => {
  const { dispatch } = await openChapter()
  await services.addRule({ path: '*/users/*', body: {} })
  const outcome = await dispatch(writeAnnotation('notes', 'CREATE', newNote('New', 22)))
  expect(outcome.ok).toBe(false)
})

it("sends a note's text in the body, and its change once the stored id is known", async () => {
  const { dispatch, getState } = await openChapter()
  const note = newNote('Private words')
  void dispatch(writeAnnotation('notes', 'CREATE', note))
  await dispatch(writeAnnotation('notes', 'UPDATE', { ...note, notes: 'Private again' }))

  const writes = (await services.requests('notes')).filter(({ method }) => method !== 'GET')
  expect(writes).toMatchObject([
    { method: 'POST', body: { notes: 'Private words' } },
    { method: 'PUT', body: { notes: 'Private again' }, status: 200 },
  ])
  expect(JSON.stringify(writes.map(({ query }) => query))).not.toContain('Private')
  expect(getState().notes.offlineNotes[0]?.notes).toBe('Private again')
})

it('makes no second note when one is saved again, after a lost response or a success', async () => {
  const { dispatch, texts } = await openChapter()
  interceptResponse(() => Promise.reject(new Error('Lost')))
  const note = newNote('One')
  expect((await dispatch(writeAnnotation('notes', 'CREATE', note))).ok).toBe(false)
  for (const notes of ['Two', 'Three']) {
    expect((await dispatch(writeAnnotation('notes', 'CREATE', { ...note, notes }))).ok).toBe(true)
    await dispatch(loadChapterList('notes', john3))
    expect(texts()).toEqual(['Heard, never seen', 'Read again at Easter', notes])
  }
})

it.each(['notes', 'highlights'] as const)(
  'makes one record of three attempts whose first two responses were lost, also if it has changed: %s',
  async (kind) => {
    const { dispatch } = await openChapter()
    await services.addRule({ path: `*/${kind}`, method: 'POST', break_off: true })
    await services.addRule({ path: `*/${kind}/*`, method: 'PUT', break_off: true })
    // Each press that highlights makes a new record, while an editor saves the same one again.
    const note = newNote('')
    const attempts = ['#FFC445', '#7FD713', '#04D2E7'].map((content) => {
      const changed = { ...note, notes: content }
      const { notes, ...highlight } = { ...newNote(''), highlightedColor: content }
      return dispatch(writeAnnotation(kind, 'CREATE', kind === 'notes' ? changed : highlight))
    })
    expect(await Promise.all(attempts)).toMatchObject([{ ok: false }, { ok: false }, { ok: true }])
    const list = await dispatch(loadChapterList(kind, john3))
    const stored = list.ok ? list.result.filter((record) => firstVerseOf(record) === 20) : []
    expect(stored).toHaveLength(1)
    expect(JSON.stringify(stored)).toContain('#04D2E7')
  },
)

it('keeps a note whose response was lost when another one is begun at its verse', async () => {
  const { dispatch, texts } = await openChapter()
  interceptResponse(() => Promise.reject(new Error('Lost')))
  const note = newNote('One')
  await dispatch(writeAnnotation('notes', 'CREATE', note))
  await dispatch(writeAnnotation('notes', 'CREATE', newNote('Two')))
  await dispatch(loadChapterList('notes', john3))
  const both = ['Heard, never seen', 'One', 'Read again at Easter', 'Two']
  expect(texts()).toEqual(both)

  await dispatch(writeAnnotation('notes', 'CREATE', note))
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(both)
})

it('finds the stored note also when the service has trimmed its text', async () => {
  const { dispatch, texts } = await openChapter()
  await services.addRule({ path: '*/notes', method: 'POST', drop: true })
  const note = newNote('One ')
  await dispatch(writeAnnotation('notes', 'CREATE', note))
  // Stands for what the service has stored of it.
  const otherDevice = await openChapter()
  await otherDevice.dispatch(writeAnnotation('notes', 'CREATE', newNote('One')))

  await dispatch(writeAnnotation('notes', 'CREATE', note))
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(['Heard, never seen', 'One ', 'Read again at Easter'])
})

it('finds the stored note also when its second save has to wait for a connection', async () => {
  const { store, dispatch, texts } = await openChapter()
  interceptResponse(() => Promise.reject(new Error('Lost')))
  const note = newNote('One')
  await dispatch(writeAnnotation('notes', 'CREATE', note))
  setOnline(store, false)
  await dispatch(writeAnnotation('notes', 'CREATE', { ...note, notes: 'Two' }))
  setOnline(store, true)
  await dispatch(executeQueue())
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(['Heard, never seen', 'Read again at Easter', 'Two'])
})

it('keeps what was typed in a note that could not be created until then', async () => {
  const { dispatch, texts } = await openChapter()
  await services.addRule({ path: '*/notes', method: 'POST', drop: true })
  await services.addRule({ path: '*/notes', method: 'GET', status: 503 })
  const note = newNote('Two')
  for (const created of [newNote('One'), note, newNote('Three')]) {
    await dispatch(writeAnnotation('notes', 'CREATE', created))
  }
  await dispatch(writeAnnotation('notes', 'UPDATE', { ...note, notes: 'Two, longer' }))
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(expect.arrayContaining(['Three', 'Two, longer']))
})

it('does not let a list that was overtaken by a write undo it', async () => {
  const { dispatch, texts, easter } = await openChapter()
  interceptResponse(() => dispatch(writeAnnotation('notes', 'DELETE', easter)))
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(['Heard, never seen'])
})

it('replaces an offline copy only by a whole one, and only for its own user', async () => {
  const { dispatch, texts } = await openChapter()
  interceptResponse(() => services.addRule({ path: '*/notes', status: 503 }))
  await dispatch(loadOfflineCopy('notes'))
  expect(texts()).toHaveLength(2)
  await dispatch(loadOfflineCopy('notes'))
  expect(texts()).toHaveLength(40)

  interceptResponse(() => dispatch(logout()))
  await dispatch(loadOfflineCopy('notes'))
  expect(texts()).toEqual([])
})

it.each([
  ['DELETE', 'online'],
  ['UPDATE', 'online'],
  ['DELETE', 'offline'],
  ['UPDATE', 'offline'],
] as const)('%s, %s, of a note that is gone elsewhere', async (change, connection) => {
  const { store, dispatch, texts, easter } = await openChapter()
  const otherDevice = await openChapter()
  await otherDevice.dispatch(writeAnnotation('notes', 'DELETE', easter))

  const edited = { ...easter, notes: 'Edited meanwhile' }
  setOnline(store, connection === 'online')
  await dispatch(writeAnnotation('notes', 'UPDATE', { ...easter, notes: 'First' }))
  expect(await dispatch(writeAnnotation('notes', change, edited))).toMatchObject({ ok: true })
  setOnline(store, true)
  await dispatch(executeQueue())

  const expected = [
    'Heard, never seen',
    ...(change === 'UPDATE' ? ['Edited meanwhile'] : []),
  ].sort()
  expect(texts()).toEqual(expected)
  await otherDevice.dispatch(loadChapterList('notes', john3))
  expect(otherDevice.texts()).toEqual(expected)
})

it('keeps the note that another device has written in place of the edited one', async () => {
  const { dispatch, texts, easter } = await openChapter()
  const otherDevice = await openChapter()
  await otherDevice.dispatch(writeAnnotation('notes', 'DELETE', easter))
  await otherDevice.dispatch(writeAnnotation('notes', 'CREATE', newNote('Written there', 16)))

  await dispatch(writeAnnotation('notes', 'UPDATE', { ...easter, notes: 'Edited here' }))
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(['Edited here', 'Heard, never seen', 'Written there'])
})

it('keeps the note that another device has written where a new one could not be saved', async () => {
  const { dispatch, texts } = await openChapter()
  await services.addRule({ path: '*/notes', method: 'POST', drop: true })
  await dispatch(writeAnnotation('notes', 'CREATE', newNote('One')))
  const otherDevice = await openChapter()
  await otherDevice.dispatch(writeAnnotation('notes', 'CREATE', newNote('Written there')))

  await dispatch(writeAnnotation('notes', 'CREATE', newNote('Two')))
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(expect.arrayContaining(['Two', 'Written there']))
})

it('deletes a note that waits in the offline queue after another one at its verse has failed', async () => {
  const { store, dispatch, texts } = await openChapter()
  const waiting = newNote('Waiting')
  setOnline(store, false)
  await dispatch(writeAnnotation('notes', 'CREATE', waiting))
  setOnline(store, true)
  await services.addRule({ path: '*/notes', method: 'POST', drop: true })
  await dispatch(writeAnnotation('notes', 'CREATE', newNote('Failed')))

  await dispatch(writeAnnotation('notes', 'DELETE', waiting))
  await dispatch(executeQueue())
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(['Heard, never seen', 'Read again at Easter'])
})

it.each([
  ['at once while the same is being sent', 'DELETE', ['deleteNote']],
  ['after a change that is being sent, which would create the note again', 'UPDATE', []],
] as const)('queues a deletion when the app is left: %s', async (_, running, queued) => {
  const { dispatch, getState, texts, easter } = await openChapter()
  await services.addRule({ path: '*/notes/*', delay_ms: 300, times: 0 })
  const writes = [
    dispatch(writeAnnotation('notes', running, { ...easter, notes: 'Changed' })),
    dispatch(throughQueue(writeAnnotation('notes', 'DELETE', easter))),
  ]
  await delay(50)
  expect(getState().queue.actions.map((call) => call.action)).toEqual(queued)

  expect(await Promise.all(writes)).toMatchObject([{ ok: true }, { ok: true }])
  await dispatch(executeQueue())
  await dispatch(loadChapterList('notes', john3))
  expect(texts()).toEqual(['Heard, never seen'])
})

describe('a bookmark', () => {
  const bookmark = () => ({ ...john3, id: createTempId(), bookName: 'John', verse: 20 })
  async function openBookmarks() {
    const app = await openChapter()
    return {
      ...app,
      add: () => app.dispatch(writeAnnotation('bookmarks', 'CREATE', bookmark())),
      async getStored() {
        await app.dispatch(loadChapterList('bookmarks', john3))
        return app.getState().bookmarks.offlineBookmarks.filter(({ verse }) => verse === 20)
      },
    }
  }

  it('is not added where another device has added one', async () => {
    const [phone, tablet] = [await openBookmarks(), await openBookmarks()]
    await tablet.add()
    await phone.add()
    expect(await phone.getStored()).toHaveLength(1)
  })

  it.each([
    ['refused', { status: 503 }],
    ['done, but not confirmed', { break_off: true }],
  ])('is added again while the deletion of the last one waits: %s', async (_, rule) => {
    const { dispatch, add, getStored } = await openBookmarks()
    await add()
    const [first] = await getStored()
    if (!first) throw new Error('Not stored')
    await services.addRule({ path: '*/bookmarks/*', method: 'DELETE', times: 0, ...rule })
    await dispatch(throughQueue(writeAnnotation('bookmarks', 'DELETE', first)))
    await dispatch(executeQueue())
    await add()
    await services.clearRules()
    await dispatch(executeQueue())
    expect(await getStored()).toHaveLength(1)
  })

  it.each([
    ['sends its first version', false],
    ['looks for its first version, whose response was lost', true],
  ])('is added again while the offline queue %s', async (_, isLost) => {
    const { store, dispatch, add, getStored } = await openBookmarks()
    const first = bookmark()
    setOnline(store, false)
    await dispatch(writeAnnotation('bookmarks', 'CREATE', first))
    setOnline(store, true)
    if (isLost) {
      interceptResponse(() => Promise.reject(new Error('Lost')))
      await dispatch(executeQueue())
    }
    interceptResponse(async () => {
      await dispatch(writeAnnotation('bookmarks', 'DELETE', first))
      await add()
    })
    await dispatch(executeQueue())
    expect(await getStored()).toHaveLength(1)
  })
})
