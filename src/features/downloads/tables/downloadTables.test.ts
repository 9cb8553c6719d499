import { action, type Action } from '@/core/actions'
import type { BookDownloadItem, DownloadItem } from '@/core/records/download'
import { getBibleDownload } from '@/store/shared/selectors'
import { signInWithDownloadRecord } from '@dev/testing/sampleDownloads'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

const bibleId = 'ENGKJV'
const john = { bibleId, bookId: 'JHN' }
const john3 = { ...john, chapter: 3 }
const range = { ...john3, verseStart: 16, verseEnd: 18 }

const book: BookDownloadItem = {
  dramaticReading: false,
  ...john,
  type: 'book',
  bookTestament: 'NT',
}
const ruth: BookDownloadItem = { ...book, bookId: 'RUT', bookTestament: 'OT' }
const chapter: DownloadItem = { ...book, ...john3, type: 'chapter' }
const verses: DownloadItem = { ...range, type: 'verse', id: '1', filesetId: 'A' }
const otherVerses = { ...verses, bibleId: 'SPAR60' }
const copyright: DownloadItem = { type: 'copyright', bibleId }

const add = (...downloads: DownloadItem[]) => action('ADD_DOWNLOAD_TO_QUEUE', { downloads })

function after(...actions: Action[]) {
  const store = createTestStore()
  signInWithDownloadRecord(store, sampleUsers.ann)
  for (const each of actions) store.dispatch(each)
  const state = store.getState()
  return { ...state.downloads, bible: getBibleDownload(state, bibleId) }
}

it('queues books first, the New Testament before the Old, and nothing twice', () => {
  const { queue, state, bible } = after(add(verses, chapter, ruth), add(chapter, book))
  expect(queue).toEqual([book, ruth, verses, chapter])
  expect(state.status).toBe('downloading')
  expect(bible?.books.byId.JHN?.chapters[3]?.downloading).toBe(true)
})

const johnDone = action('WRITE_JSON_BOOK_SUCCESS', {
  ...john,
  written: [1, 2, 3],
  awaitingAudio: [],
})

const all = [book, ruth, chapter, verses, otherVerses, copyright]
it.each<[Action, DownloadItem[]]>([
  [action('WRITE_JSON_CHAPTER_SUCCESS', john3), [chapter]],
  [action('DOWNLOAD_CHAPTER_FAILURE', john3), [chapter]],
  [johnDone, [book, chapter]],
  [action('DOWNLOAD_BOOK_FAILURE', john), [book]],
  [action('DOWNLOADED_BOOK_DELETE', john), [book, chapter, verses]],
  [action('DOWNLOAD_VERSE_SUCCESS', range), [verses]],
  [action('DOWNLOAD_COPYRIGHT_SUCESS', { bibleId, copyrights: [] }), [copyright]],
  [action('DOWNLOADED_BIBLE_DELETE', { bibleId }), [book, ruth, chapter, verses, copyright]],
])('$type takes its own items out of the queue', (ending, ended) => {
  const left = all.filter((item) => !ended.includes(item))
  expect(after(add(...all), ending).queue).toEqual(left)
})

const ruthDone = action('WRITE_JSON_BOOK_SUCCESS', { ...johnDone.payload, bookId: 'RUT' })
it.each<[string, Action[], number]>([
  ['a book', [add(book), johnDone], 3 / 5],
  ['the rest of the Bible', [johnDone, add(ruth), ruthDone], 1],
  ['a deleted chapter', [johnDone, action('DOWNLOADED_CHAPTER_DELETE', john3)], 2 / 5],
  ['a deleted book', [johnDone, ruthDone, action('DOWNLOADED_BOOK_DELETE', john)], 2 / 5],
])('counts chapters and goes idle after %s', (_, actions, percentageDownloaded) => {
  expect(after(...actions)).toMatchObject({
    state: { status: 'paused' },
    bible: { percentageDownloaded, downloaded: percentageDownloaded === 1, downloading: false },
  })
})

it.each<[Action, boolean]>([
  [action('PAUSE_DOWNLOAD_SUCCESS', { bibleId }), true],
  [action('DOWNLOAD_BOOK_FAILURE', john), false],
])('leaves nothing marked as running after $type', (stop, resumeDownload) => {
  const started = [ruthDone, add(book), action('DOWNLOAD_BOOK_START', john)]
  expect(after(...started).bible?.books.byId.JHN?.chapters[1]?.downloading).toBe(true)
  const { bible } = after(...started, stop)
  expect(JSON.stringify(bible)).not.toContain('"downloading":true')
  expect(bible?.resumeDownload).toBe(resumeDownload)
})

it('forgets a Bible whose first download has failed, unless something else of it is there', () => {
  const failure = action('DOWNLOAD_BOOK_FAILURE', john)
  const passage = action('DOWNLOAD_VERSE_SUCCESS', range)
  expect(after(add(book, copyright), failure).bible).toBeUndefined()
  for (const other of [ruthDone, add(ruth), add(chapter), passage]) {
    expect(after(other, add(book), failure).bible).toBeDefined()
  }
})
