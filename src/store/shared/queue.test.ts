import { action } from '@/core/actions'
import { registerDialog } from '@/core/dialog'
import type { WireNote } from '@/core/records/annotation'
import { createThunk } from '@/core/thunkUtils'
import { updateNote } from '@/features/annotations/notes/noteActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { addActionToQueue, executeQueue, mustQueue } from './queueActions'
import type { QueuedAction, RecordId } from './queuedAction'

const services = setUpLocalServices()
const { ben } = sampleUsers

const place = {
  bibleId: 'ENGKJV',
  bookId: 'JHN',
  bookName: 'John',
  chapter: 3,
  verseStart: 16,
  verseEnd: 16,
}

const timers = jest.spyOn(globalThis, 'setTimeout')
const getRetries = () =>
  timers.mock.calls.flatMap(([run, delay], n) =>
    delay === 60_000 ? [{ run, timer: timers.mock.results[n]?.value as NodeJS.Timeout }] : [],
  )
afterEach(() => {
  for (const { timer } of getRetries()) clearTimeout(timer)
  timers.mockClear()
})

type Change = { id: RecordId; notes: string }

const silent = () => ({ type: 'SILENT' })
const catalogue = {
  createNote: async () =>
    createThunk({
      onStart: async (note: WireNote, { api }) => (await api.noteCreate(ben.id, note)).data,
      actions: [silent, silent, silent],
    }),
  updateNote: async () => updateNote,
  deleteNote: async () =>
    createThunk({
      onStart: ({ id }: Change, { api }) => api.noteDelete(ben.id, id),
      actions: [silent, silent, silent],
    }),
}

const create = (id: string, text = id): QueuedAction => ({
  action: 'createNote',
  args: [{ ...place, notes: text }],
  filterValue: id,
})
const update = (id: RecordId, text: string): QueuedAction => ({
  action: 'updateNote',
  args: [{ id, notes: text }],
  filterValue: id,
  swapAction: 'createNote',
})
const remove = (id: RecordId): QueuedAction => ({
  action: 'deleteNote',
  args: [{ id }],
  filterValue: id,
  filterActions: ['createNote', 'updateNote'],
})

function queueOffline(...records: QueuedAction[]) {
  const offlineNotes = ['temp-1', 'temp-2'].map((id) => ({ ...place, id, notes: id }))
  const preloadedState = { notes: { offlineNotes } }
  const store = createTestStore({ online: false, user: ben, catalogue, preloadedState })
  const add = (record: QueuedAction) =>
    store.dispatch(action('ADD_ACTION_TO_QUEUE', { action: record }))
  records.forEach(add)

  return {
    store,
    add,
    waiting: () => store.getState().queue.actions,
    listedIds: () => store.getState().notes.offlineNotes.map(({ id }) => id),
    connect() {
      setOnline(store, true)
      return store.dispatch(executeQueue())
    },
    until: (isReached: () => unknown) =>
      new Promise<void>((resolve) => store.subscribe(() => isReached() && resolve())),
    async storedTexts() {
      const { data } = await store.dispatch((_, __, api) =>
        api.annotationsGet('notes', ben.id, { page: 1 }),
      )
      return data.sort((a, b) => Number(a.id) - Number(b.id)).map((note) => note.notes)
    },
  }
}

it.each([
  [
    'updates fold into the waiting create',
    [create('temp-1'), update('temp-1', 'a'), update('temp-1', 'b')],
    [create('temp-1', 'b')],
  ],
  [
    'a deletion cancels the waiting create',
    [create('temp-1'), create('temp-2'), remove('temp-1')],
    [create('temp-2')],
  ],
  [
    'a deletion replaces the update of a stored record',
    [update(7, 'a'), update(8, 'b'), remove(7)],
    [update(8, 'b'), remove(7)],
  ],
])('%s', (_, records, expected) => {
  expect(queueOffline(...records).waiting()).toEqual(expected)
})

it('leaves the token out of a record', () => {
  const { payload } = addActionToQueue({
    action: 'updateUser',
    args: [ben],
    filterValue: ben.id,
  } as never)
  expect(payload.action.args).toEqual([{ ...ben, apiToken: undefined }])
})

it('replays once and in order, then drops the temporary records', async () => {
  const queue = queueOffline(create('temp-1'), create('temp-2'))
  await queue.store.dispatch(executeQueue())
  expect(await services.requests('notes')).toEqual([])

  await Promise.all([queue.connect(), queue.connect()])
  expect(await queue.storedTexts()).toEqual(['temp-1', 'temp-2'])
  expect([queue.waiting(), queue.listedIds()]).toEqual([[], []])
})

it.each([
  ['no response', { drop: true }, ['temp-1'], ['temp-2', 'temp-1']],
  ['status 500', { status: 500 }, ['temp-1'], ['temp-2', 'temp-1']],
  ['status 408', { status: 408 }, ['temp-1'], ['temp-2', 'temp-1']],
  ['status 429', { status: 429 }, ['temp-1'], ['temp-2', 'temp-1']],
  ['a login page', { html: '<h1>Welcome</h1>' }, ['temp-1'], ['temp-2', 'temp-1']],
  [
    'a login page, status 403',
    { status: 403, html: '<h1>Welcome</h1>' },
    ['temp-1'],
    ['temp-2', 'temp-1'],
  ],
  ['status 422', { status: 422 }, [], ['temp-2']],
])(
  'a create that gets %s is kept or dropped, in queue and list alike',
  async (_, rule, kept, stored) => {
    await services.addRule({ path: '*notes', method: 'POST', times: 1, ...rule })
    const queue = queueOffline(create('temp-1'), create('temp-2'))
    await queue.connect()
    expect(queue.waiting().map(({ filterValue }) => filterValue)).toEqual(kept)
    expect(queue.listedIds()).toEqual(kept)

    await queue.connect()
    expect(await queue.storedTexts()).toEqual(stored)
  },
)

it('replays once more when the connection returns during a replay', async () => {
  await services.addRule({ path: '*notes', method: 'POST', drop: true })
  const queue = queueOffline(create('temp-1'))
  await Promise.all([queue.connect(), queue.connect()])
  expect(await queue.storedTexts()).toEqual(['temp-1'])
})

it('tries a call again after a minute, without a dialog, unless the token was refused', async () => {
  const show = jest.fn()
  registerDialog({ show, hide() {} })
  await services.addRule({ path: '*notes', method: 'POST', status: 503 })
  const queue = queueOffline(create('temp-1'))
  await queue.connect()
  getRetries()[0]?.run()
  await queue.until(() => queue.waiting().length === 0)
  expect(await queue.storedTexts()).toEqual(['temp-1'])
  expect(show).not.toHaveBeenCalled()

  await services.expireTokens(ben.id)
  queue.add(remove(7))
  queue.add(remove(8))
  await queue.store.dispatch(executeQueue())
  expect(queue.waiting()).toHaveLength(2)
  expect(getRetries()).toHaveLength(1)
})

it('sends the other calls when one is refused as if the token had expired', async () => {
  await services.addRule({ path: '*notes/7', status: 401 })
  const queue = queueOffline(update(7, 'a'), create('temp-1'), create('temp-2'))
  await queue.connect()
  expect(queue.waiting()).toEqual([update(7, 'a')])
  expect(await queue.storedTexts()).toEqual(['temp-1', 'temp-2'])
})

it('lets no later change overtake one that had to stay', async () => {
  await services.addRule({ path: '*notes/7', times: 1, status: 503 })
  const queue = queueOffline(update(7, 'old'), update(7, 'new'))
  await queue.connect()
  expect(queue.waiting()).toEqual([update(7, 'old'), update(7, 'new')])
  const isHeldBack = (id: RecordId) => mustQueue(queue.store.getState(), id)
  expect([7, '7', 8].map(isHeldBack)).toEqual([true, true, false])
})

it('lets no change made during a replay overtake one that is still queued', async () => {
  const queue = queueOffline()
  const { data: note } = await queue.store.dispatch((_, __, api) =>
    api.noteCreate(ben.id, { ...place, notes: 'first' }),
  )
  queue.add(create('temp-1'))
  queue.add(update(note.id, 'old'))
  const replay = queue.connect()
  await queue.until(() => queue.waiting()[0]?.sending)
  await queue.store.dispatch(updateNote({ ...place, ...note, notes: 'new' }))
  await replay
  expect(await queue.storedTexts()).toEqual(['new', 'temp-1'])
})

it('keeps the calls of a user whose token could not be read, until they sign in again', async () => {
  const queue = queueOffline(create('temp-1'))
  queue.store.dispatch(action('USER_SUCCESS', { user: { apiToken: undefined } }))
  await queue.connect()
  expect(queue.waiting()).toEqual([create('temp-1')])

  queue.store.dispatch(action('LOGIN_SUCCESS', { user: ben }))
  await queue.until(() => queue.waiting().length === 0)
  expect(await queue.storedTexts()).toEqual(['temp-1'])
})

it.each([
  ['an update', [update('temp-1', 'changed')], ['changed']],
  ['a deletion', [update('temp-1', 'changed'), remove('temp-1')], []],
])('sends %s made while the create is in flight with the new id', async (_, later, stored) => {
  const queue = queueOffline(create('temp-1'))
  const replay = queue.connect()
  await queue.until(() => queue.waiting()[0]?.sending)
  later.forEach(queue.add)
  await replay
  expect(queue.waiting()).toEqual([])
  expect(await queue.storedTexts()).toEqual(stored)
})

it.each([
  [undefined, ['changed']],
  [422, []],
])('never sends a temporary id whose create has ended (%s)', async (status, stored) => {
  if (status) await services.addRule({ path: '*notes', method: 'POST', status })
  const queue = queueOffline(create('temp-1'))
  await queue.connect()
  queue.add(update('temp-1', 'changed'))
  await queue.until(() => queue.waiting().length === 0)
  expect(await queue.storedTexts()).toEqual(stored)
  expect(await services.requests('temp-')).toEqual([])
})

it('sends nothing once the user has signed out', async () => {
  const queue = queueOffline(create('temp-1'), create('temp-2'))
  const replay = queue.connect()
  await queue.until(() => queue.waiting().length === 1)
  queue.store.dispatch(action('LOG_OUT'))
  await replay
  const writes = await services.requests('notes')
  expect(writes).toHaveLength(1)
})
