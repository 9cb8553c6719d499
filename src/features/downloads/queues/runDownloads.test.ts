import { action } from '@/core/actions'
import { registerDialog, type GlobalDialogOptions } from '@/core/dialog'
import { delay } from '@/core/utils/delay'
import { resetCache } from '@/features/account/cacheActions'
import { auth } from '@/features/session/authActions'
import { logout, setUnregisteredUser } from '@/features/session/logoutActions'
import { files } from '@/platform/files/files'
import { jsonCaches } from '@/store/shared/jsonCaches'
import { getBibleDownload, getUserDownloads } from '@/store/shared/selectors'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { deleteBible, deleteBook, deleteChapter } from '../deleteDownloads'
import {
  getBookDownload,
  getChapterDownload,
  getVerseDownload,
  isBookComplete,
} from '../downloadSelectors'
import { downloadPaths } from '../files/downloadPaths'
import { readChapterFile } from '../files/readChapterFile'
import { readTextVerse } from '../files/readTextVerse'
import { pauseBibleDownload } from '../pauseDownloads'
import {
  downloadBible,
  downloadBook,
  downloadChapter,
  downloadPlaylist,
} from '../requests/downloadRequests'
import { toVerseRange } from '../requests/passageItems'
import { runDownloads } from './runDownloads'

const services = setUpLocalServices()
const { ann, ben } = sampleUsers
const ruth = { bibleId: 'ENGKJV', bookId: 'RUT' }
const ruth1 = { ...ruth, chapter: 1 }
const john3 = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
const MP3 = '/media/audio/*'
const NULL_DATA = { status: 200, body: { data: null } }

let stop = () => {}
beforeEach(() => services.setShortAudio(true))
afterEach(async () => {
  stop()
  jest.restoreAllMocks()
  await files.remove('Tavora')
})
afterAll(() => {
  // Their timers would keep the test's process alive.
  jsonCaches.bibles.cancel()
  jsonCaches.books.cancel()
})

async function until(isDone: () => unknown) {
  while (!(await isDone())) await delay(10)
}

/** A guest's app, in which every dialog is confirmed. */
function setUp() {
  const store = createTestStore()
  const dialogs: string[] = []
  function show({ supportingText = '', onConfirm }: GlobalDialogOptions) {
    dialogs.push(supportingText)
    onConfirm?.()
  }
  registerDialog({ show, hide() {} })
  stop = runDownloads(store)
  const { dispatch, getState } = store
  const queued = () =>
    getState().downloads.queue.length + getState().audioDownloads.audioQueue.length
  const idle = () => until(() => queued() === 0)
  return {
    store,
    dialogs,
    queued,
    idle,
    failures: () => dialogs.filter((text) => text.includes('error')).length,
    book: (place = ruth) => getBookDownload(getState(), place.bibleId, place.bookId),
    signIn(user: typeof ann) {
      dispatch(action('LOG_OUT'))
      dispatch(action('LOGIN_SUCCESS', { user }))
    },
    finish: (request: ReturnType<typeof downloadBook>) => dispatch(request).then(idle),
  }
}

const hasRequested = (part: string) => until(async () => (await services.requests(part)).length)

it("stores a chapter's text, audio, timestamps, annotations and copyright", async () => {
  const app = setUp()
  app.signIn(ann)
  await app.finish(downloadChapter(john3))
  const file = await readChapterFile(john3)
  expect(file).toMatchObject({
    annotationsOwner: ann.id,
    audioFiles: { audio: downloadPaths.audio(john3) },
  })
  expect(file).toHaveProperty('textChapter.text.verses.length', 36)
  expect(file).toHaveProperty('timestamps.0.nextTimestamp', expect.any(Number))
  expect(getChapterDownload(app.store.getState(), john3)?.downloaded).toBe(true)
  expect(getBibleDownload(app.store.getState(), 'ENGJXR')?.copyrightsDownloaded).toBe(true)
})

it.each([
  ['FRNTST', 'textChapter.text.formattedVerses'],
  ['DEUAUD', 'audioFiles.audio'],
])('downloads all of %s for a guest', async (bibleId, content) => {
  const app = setUp()
  await app.finish(downloadBible(bibleId))
  const record = getBibleDownload(app.store.getState(), bibleId)
  expect(record).toMatchObject({ downloaded: true, downloading: false })
  const file = await readChapterFile({ bibleId, bookId: 'JHN', chapter: 1 })
  expect(file).toHaveProperty(content, expect.stringMatching(/./))
  expect(await services.requests('annotations')).toEqual([])
})

it('drops the request for a Bible whose user signs out while its catalogue loads', async () => {
  const app = setUp()
  app.signIn(ann)
  await services.addRule({ path: '*/bibles/ENGKJV', delay_ms: 300 })
  const request = app.store.dispatch(downloadBible('ENGKJV'))
  app.signIn(ben)
  await request
  expect([app.dialogs, app.queued()]).toEqual([[], 0])
})

const verse = {
  ...ruth1,
  id: 1,
  filesetId: 'ENGKJVO1DA',
  chapterStart: 1,
  verseStart: 1,
  verseEnd: 1,
}

it.each([
  ['chapter', downloadChapter(ruth1)],
  ['playlist', downloadPlaylist([verse])],
])('downloads the %s of a guest who signs in while its Bible loads', async (_, request) => {
  const { store, finish } = setUp()
  await services.addRule({ path: '*/bibles/ENGKJV', delay_ms: 300 })
  const finished = finish(request)
  store.dispatch(action('GUEST_SIGNED_IN', { userId: ann.id }))
  store.dispatch(action('LOGIN_SUCCESS', { user: ann }))
  await finished
  expect(getBibleDownload(store.getState(), 'ENGKJV')).toBeDefined()
})

it('stores a plain recording as one, also for a user who wanted music', async () => {
  const app = setUp()
  registerDialog({ show: ({ onCancel }) => onCancel?.(), hide() {} })
  await app.finish(downloadChapter(ruth1))
  expect((await readChapterFile(ruth1)).audioFiles).toEqual({ audio: downloadPaths.audio(ruth1) })
})

it.each([
  ['audio address', { path: '/hlx/api/download/ENGKJV*DA/RUT/*', status: 403 }, false, 1],
  ['list of recordings', { path: '/hlx/api/download/ENGKJV*DA/RUT', status: 500 }, true, 0],
  ['list of recordings', { path: '/hlx/api/download/ENGKJV*DA/RUT', status: 504 }, true, 0],
  ['audio', { path: '/hlx/api/download/ENGKJV*DA/RUT*', status: 500 }, false, 1],
  ['recordings', { path: '/hlx/api/download/ENGKJV*DA/RUT*', status: 404 }, false, 0],
  ['audio file', { path: MP3, status: 404 }, false, 1],
  ['audio file, which always breaks off', { path: MP3, break_off: true }, false, 1],
  ['timestamps', { path: '/hlx/api/timestamps/*', status: 500 }, true, 0],
  ['timestamps', { path: '/hlx/api/timestamps/*', status: 504 }, true, 0],
  ['timestamps, which are null', { path: '/hlx/api/timestamps/*', ...NULL_DATA }, true, 0],
  [
    'list of recordings, which is null',
    { path: '/hlx/api/download/ENGKJV*DA/RUT', ...NULL_DATA },
    true,
    0,
  ],
  ['copyright', { path: '*/copyright', drop: true }, true, 0],
  ['copyright', { path: '*/copyright', ...NULL_DATA }, true, 0],
  ['logo', { path: '/media/picture/*', status: 500 }, true, 0],
  ['copyright', { path: '*/copyright', status: 500 }, true, 0],
])('keeps the text of a book without its %s', async (missing, rule, hasAudio, failures) => {
  const app = setUp()
  await services.addRule({ ...rule, times: 0 })
  await app.finish(downloadBook(ruth))
  expect(app.book()?.downloaded).toBe(true)
  expect('audio' in ((await readChapterFile(ruth1)).audioFiles ?? {})).toBe(hasAudio)
  expect(app.failures()).toBe(failures)
  const { copyrightsDownloaded } = getBibleDownload(app.store.getState(), 'ENGKJV') ?? {}
  expect(copyrightsDownloaded).toBe(missing !== 'copyright')
})

it.each([
  ['plain text', '/hlx/api/download/ENGJXR*_ET/RUT', 'formattedVerses'],
  ['page', '/media/text/*', 'verses.0.verseText'],
])('takes the other text where the %s is damaged', async (_, path, content) => {
  const app = setUp()
  const place = { ...ruth1, bibleId: 'ENGJXR' }
  await services.addRule({ path, ...NULL_DATA, times: 0 })
  await app.finish(downloadBook(place))
  expect([app.book(place)?.downloaded, app.failures()]).toEqual([true, 0])
  expect(await readChapterFile(place)).toHaveProperty(
    `textChapter.text.${content}`,
    expect.stringMatching(/./),
  )
})

it.each([
  ['a failure', { status: 500 }, undefined],
  ['sign-out', { delay_ms: 60_000 }, logout()],
  ['clearing the cache', { delay_ms: 60_000 }, resetCache()],
])('fetches only the recording lost by %s at the next request', async (_, rule, ending) => {
  const app = setUp()
  app.signIn(ann)
  await services.addRule({ path: '/media/audio/*/RUT/1.mp3', ...rule })
  await app.store.dispatch(downloadBook(ruth))
  await until(async () => (await services.requests('.mp3')).length === 4 && app.queued() <= 1)
  await (ending ? app.store.dispatch(ending) : app.idle())
  app.signIn(ann)
  expect([app.book()?.downloaded, isBookComplete(app.book())]).toEqual([true, false])

  await services.clearRequests()
  await app.finish(downloadBook(ruth))
  expect(await services.requests('.mp3')).toHaveLength(1)
  expect((await readChapterFile(ruth1)).audioFiles).toHaveProperty('audio')
  expect(isBookComplete(app.book())).toBe(true)
})

it.each([
  ['its recordings are played on', action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload: true })],
  ['the Bible is resumed', downloadBible('DEUAUD')],
])('pauses a Bible without text until %s', async (_, resumption) => {
  const { store, queued, idle } = setUp()
  const { dispatch, getState } = store
  await services.addRule({ path: MP3, delay_ms: 60_000, times: 0 })
  await dispatch(downloadBible('DEUAUD'))
  await until(() => getState().downloads.queue.length === 0)
  expect([getState().downloads.isDownloadingAll, queued() > 0]).toEqual([true, true])
  dispatch(pauseBibleDownload('DEUAUD'))
  expect([getState().downloads.isDownloadingAll, queued() > 0]).toEqual([false, true])

  await services.clearRules()
  dispatch(resumption as never)
  await idle()
  expect(getBibleDownload(getState(), 'DEUAUD')?.downloaded).toBe(true)
})

it("does not lose a chapter of a downloaded book to the chapter's own slow failure", async () => {
  const app = setUp()
  const path = '/hlx/api/download/ENGKJV*_ET/RUT/1'
  await services.addRule({ path, status: 403, delay_ms: 1000, times: 0 })
  await app.store.dispatch(downloadChapter(ruth1))
  await app.finish(downloadBook(ruth))
  expect([app.book()?.downloaded, app.failures()]).toEqual([true, 0])
})

it('goes on when the token expires', async () => {
  const app = setUp()
  app.signIn(ann)
  await services.expireTokens(ann.id)
  await app.finish(downloadBook(ruth))
  expect([app.book()?.downloaded, app.failures()]).toEqual([true, 0])
})

it('does not count a chapter whose text is refused, though it has audio', async () => {
  const app = setUp()
  await services.addRule({ path: '/hlx/api/download/ENGKJV*_ET/RUT*', status: 403, times: 0 })
  await app.finish(downloadBook(ruth))
  expect(getUserDownloads(app.store.getState())).toEqual({})
  expect(app.failures()).toBe(1)
})

it('counts only the chapters that a short response holds', async () => {
  const app = setUp()
  const data = [{ chapter: 1, verse_start: 1, verse_text: 'Now it came to pass' }]
  await services.addRule({ path: '/hlx/api/download/ENGKJV*_ET/RUT', status: 200, body: { data } })
  await app.finish(downloadBook(ruth))
  expect(app.book()).toMatchObject({ percentageDownloaded: 1 / 4, downloading: false })
})

it('fails a book at a refused page, and removes only the chapters that nobody holds', async () => {
  const app = setUp()
  const book = { bibleId: 'ENGJXR', bookId: 'RUT' }
  app.signIn(ben)
  await app.finish(downloadChapter({ ...book, chapter: 1 }))
  app.signIn(ann)
  await services.addRule({ path: '/media/text/*/RUT/3.html', status: 500 })
  await app.finish(downloadBook(book))
  expect(getUserDownloads(app.store.getState())).toEqual({})
  const isThere = (chapter: number) => files.exists(downloadPaths.contents({ ...book, chapter }))
  await until(async () => !(await isThere(2)))
  expect([await isThere(1), app.failures()]).toEqual([true, 1])
})

it.each([true, false])('goes on after a lost connection (noticed: %s)', async (isNoticed) => {
  const app = setUp()
  await services.addRule({ path: MP3, delay_ms: 300, times: 4 })
  await app.store.dispatch(downloadBook(ruth))
  await hasRequested('.mp3')
  await services.setOffline(true)
  if (isNoticed) setOnline(app.store, false)
  await delay(800)
  expect(app.queued()).toBeGreaterThan(0)

  await services.setOffline(false)
  setOnline(app.store, true)
  await app.idle()
  for (const chapter of [1, 2, 3, 4]) {
    expect((await readChapterFile({ ...ruth, chapter })).audioFiles).toHaveProperty('audio')
  }
})

it.each([
  ["a hotel's login page", { status: 404, html: '<h1>Welcome</h1>' }],
  ["a gateway's error", { status: 502 }],
  ["a content network's error", { status: 522 }],
  ['too many requests', { status: 429 }],
])('goes on after %s, which came in place of everything', async (_, response) => {
  const app = setUp()
  await services.addRule({ path: MP3, delay_ms: 300, times: 0, ...response })
  await app.store.dispatch(downloadBook(ruth))
  await hasRequested('.mp3')
  await services.addRule({ path: '/hlx/*', times: 0, ...response })
  await delay(800)
  expect(app.queued()).toBe(4)

  await services.clearRules()
  await app.idle()
  expect(isBookComplete(app.book())).toBe(true)
})

it('leaves the transfers under way when the connection goes, and starts no others', async () => {
  const app = setUp()
  const recordings = async () => (await services.requests('.mp3')).length
  await services.addRule({ path: MP3, delay_ms: 1000, times: 8 })
  await app.store.dispatch(downloadBook({ ...ruth, bookId: 'MRK' }))
  await hasRequested('.mp3')
  setOnline(app.store, false)
  await until(() => app.store.getState().audioDownloads.audiosDownloaded === 8)
  expect(await recordings()).toBe(8)

  setOnline(app.store, true)
  await app.idle()
  expect(await recordings()).toBe(16)
})

it('asks for an absent platform once for all items', async () => {
  const app = setUp()
  await services.addRule({ path: MP3, delay_ms: 1000, times: 8 })
  await app.store.dispatch(downloadBook({ ...ruth, bookId: 'MRK' }))
  await hasRequested('.mp3')
  await services.clearRequests()
  await services.setOffline(true)
  await delay(1500)
  expect(await services.requests('/bibles/ENGKJV')).toHaveLength(1)
  await services.setOffline(false)
  await app.idle()
  expect(app.failures()).toBe(0)
})

it('goes on after a short outage as soon as another item ends, without waiting for a timer', async () => {
  const app = setUp()
  const recordings = async () => (await services.requests('.mp3')).length
  await services.addRule({ path: MP3, delay_ms: 300, drop: true, times: 1 })
  await services.addRule({ path: MP3, delay_ms: 1000, times: 7 })
  await app.store.dispatch(downloadBook({ ...ruth, bookId: 'MRK' }))
  await hasRequested('.mp3')
  await services.addRule({ path: '*/bibles/ENGKJV', drop: true, times: 1 })
  await until(() => app.store.getState().audioDownloads.audioQueue.length <= 16 - 7)
  await delay(500)
  expect(await recordings()).toBeGreaterThan(8)
  await app.idle()
})

it('runs eight audio files at once, and none while the user has suspended them', async () => {
  const app = setUp()
  const toggle = (shouldDownload: boolean) =>
    app.store.dispatch(action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload }))
  await services.addRule({ path: MP3, delay_ms: 60_000, times: 8 })
  await app.store.dispatch(downloadBook({ ...ruth, bookId: 'MRK' }))
  await until(async () => (await services.requests('.mp3')).length >= 8)
  toggle(false)
  await delay(200)
  expect(await services.requests('.mp3')).toHaveLength(8)
  toggle(true)
  await app.idle()
  expect(await services.requests('.mp3')).toHaveLength(8 + 16)
})

it('pauses the recordings with their Bible, but not those that are asked for later', async () => {
  const app = setUp()
  const mark = { ...ruth, bookId: 'MRK' }
  const queue = () => app.store.getState().audioDownloads.audioQueue
  await services.addRule({ path: MP3, delay_ms: 500, times: 8 })
  await app.store.dispatch(downloadBook(mark))
  await hasRequested('.mp3')
  app.store.dispatch(pauseBibleDownload('ENGKJV'))
  await app.store.dispatch(downloadBook(ruth))
  await until(() => isBookComplete(app.book()) && queue().length === 16)
  await delay(500)
  expect(queue().filter(({ bookId }) => bookId === 'MRK')).toHaveLength(16)
  expect(await services.requests('.mp3')).toHaveLength(8 + 4)

  app.store.dispatch(action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload: true }))
  await app.idle()
  expect(await services.requests('.mp3')).toHaveLength(8 + 4 + 16)
})

it('pauses once the storage is full, and goes on when the user has made room', async () => {
  const app = setUp()
  const { dispatch, getState } = app.store
  jest.spyOn(files, 'isFull').mockReturnValue(true)
  await services.addRule({ path: MP3, drop: true, times: 0 })
  await dispatch(downloadBook(ruth))
  await until(() => getState().audioDownloads.state.status === 'hanging')
  expect([app.queued(), app.dialogs.at(-1)]).toEqual([4, expect.stringContaining('enough space')])

  jest.restoreAllMocks()
  await services.clearRules()
  dispatch(action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload: true }))
  await app.idle()
  expect([isBookComplete(app.book()), app.failures()]).toEqual([true, 0])
})

it.each([
  ['deleted Bible', deleteBible('ENGKJV')],
  ['deleted book', deleteBook(ruth)],
  ['deleted chapter', deleteChapter(ruth1)],
  ['sign-out', action('LOG_OUT')],
  ['cleared cache', action('RESET_CACHE')],
])('stores no late audio after a %s', async (_, ending) => {
  const { store, idle } = setUp()
  await services.addRule({ path: MP3, delay_ms: 300 })
  await store.dispatch(downloadChapter(ruth1))
  await hasRequested('.mp3')
  store.dispatch(ending as never)
  await idle()
  await delay(500)
  expect(await files.exists(downloadPaths.audio(ruth1))).toBe(false)
})

it.each([
  ['the next user', action('LOGIN_SUCCESS', { user: ben })],
  ['a paused Bible', pauseBibleDownload('ENGKJV')],
])('marks nothing for %s', async (_, ending) => {
  const app = setUp()
  await services.addRule({ path: '/hlx/api/download/*/RUT', delay_ms: 300, times: 0 })
  await app.store.dispatch(downloadBook(ruth))
  await hasRequested('/RUT')
  app.store.dispatch(ending as never)
  await delay(600)
  expect([app.book()?.percentageDownloaded ?? 0, app.queued()]).toEqual([0, 0])
})

it('removes the files with the last user who holds them', async () => {
  const app = setUp()
  for (const user of [ann, ben]) {
    app.signIn(user)
    await app.finish(downloadChapter(ruth1))
  }
  await app.store.dispatch(deleteBook(ruth))
  expect(await files.exists(downloadPaths.audio(ruth1))).toBe(true)
  app.signIn(ann)
  await app.store.dispatch(deleteChapter(ruth1))
  expect(await files.exists(downloadPaths.chapter(ruth1))).toBe(false)
})

it.each([
  ['book', deleteBook(ruth)],
  ['Bible', deleteBible('ENGKJV')],
])('frees all of a %s but the chapter that a guest holds', async (_, deletion) => {
  const app = setUp()
  await app.finish(downloadChapter(ruth1))
  app.signIn(ann)
  await app.finish(downloadBook(ruth))
  await app.store.dispatch(deletion)
  const isThere = (chapter: number) => files.exists(downloadPaths.audio({ ...ruth, chapter }))
  expect([await isThere(1), await isThere(2)]).toEqual([true, false])
})

it('files each passage under its own Bible, warns of low storage, and deletes with the chapter', async () => {
  const app = setUp()
  app.signIn(ann)
  const { items = [] } = await app.store.dispatch((_, __, api) => api.playlistGet(604))
  const passages = items.map((item, n) =>
    n === 0 ? item : { ...item, metadata: { bibleId: 'ENGKJV' } },
  )
  jest.spyOn(files, 'freeBytes').mockResolvedValue(9_000_000)
  await app.finish(downloadPlaylist(passages))
  expect(app.dialogs).toEqual([expect.stringContaining('not be enough space')])

  const ranges = passages.map(toVerseRange)
  expect(ranges.map(({ bibleId }) => bibleId)).toEqual(['ENGJXR', 'ENGKJV'])
  for (const range of ranges) {
    expect(getVerseDownload(app.store.getState(), range)?.text).toBe(true)
    expect(await readTextVerse(range)).toHaveProperty('text.0')
    expect(await files.exists(downloadPaths.verseAudio(range))).toBe(true)
    await app.store.dispatch(deleteChapter(range))
    expect(await readTextVerse(range)).toBe(false)
  }
})

it("adds a guest's downloads to the account they sign in to, and goes on with them", async () => {
  const app = setUp()
  const { dispatch, getState } = app.store
  const credentials = { email: ann.email, password: 'sample-pass-1' }
  const chapters = () =>
    Object.values(app.book()?.chapters ?? {}).map((record) => record.downloaded)
  app.signIn(ann)
  await app.finish(downloadChapter({ ...ruth, chapter: 2 }))

  await dispatch(logout())
  await dispatch(setUnregisteredUser())
  await app.finish(downloadChapter(ruth1))
  await services.addRule({ path: MP3, delay_ms: 500 })
  await services.addRule({ path: '/hlx/api/download/*/RUT/4', delay_ms: 500 })
  await dispatch(downloadChapter({ ...ruth, chapter: 3 }))
  await dispatch(downloadChapter({ ...ruth, chapter: 4 }))
  await hasRequested('RUT/3.mp3')
  await dispatch(auth(credentials))
  await app.idle()
  expect(chapters()).toEqual([true, true, true, true])
  expect([isBookComplete(app.book()), app.failures()]).toEqual([true, 0])
  expect(Object.keys(getState().downloads.bibles)).toEqual([String(ann.id)])
})

it('leaves the downloads of a guest who has signed out to the next guest', async () => {
  const app = setUp()
  const { dispatch, getState } = app.store
  await dispatch(setUnregisteredUser())
  await app.finish(downloadChapter(ruth1))
  await dispatch(logout())
  await dispatch(auth({ email: ann.email, password: 'sample-pass-1' }))
  expect(getUserDownloads(getState())).toEqual({})
})
