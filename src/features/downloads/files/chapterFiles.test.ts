import { action } from '@/core/actions'
import { createNote } from '@/features/annotations/notes/noteActions'
import { files } from '@/platform/files/files'
import { signInWithDownloadRecord } from '@dev/testing/sampleDownloads'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import {
  getBookDownload,
  getIsChapterDownloaded,
  getOpenedChapter,
  getStoredAnnotations,
} from '../downloadSelectors'
import { processJsonChapter, updateJsonChapter } from './chapterFileActions'
import { downloadPaths } from './downloadPaths'
import { readJsonRecord } from './readChapterFile'
import { writeOrUpdateJsonChapter, type ChapterPart } from './writeOrUpdateJsonChapter'

const { ann, ben } = sampleUsers
const book = { bibleId: 'ENGKJV', bookId: 'JHN' }
const place = { ...book, chapter: 3 }
const verse = { ...place, bookName: 'John', verseStart: 16, verseEnd: 16, verseText: 'For God' }
const bookmark = { ...verse, id: 11, verse: 16 }
const note = { ...verse, id: 77, notes: 'Private' }

const textChapter = { text: { ...book, chapterId: 3, verses: [verse], isLoading: false } }
const text = { textChapter, shouldProcessChapters: true }
const ofBook = { ...text, isComingFromBookDownload: true }
const audioFile = {
  bookId: 'JHN',
  bookName: 'John',
  chapterStart: 3,
  path: 'audio.mp3',
  fileset: { id: 'ENGKJVN1DA' },
}
const audio = { audioChapter: { audio: audioFile }, timestamps: [{ verseStart: 16, timestamp: 3 }] }
const annotations = { userId: ann.id, bookmarks: [bookmark], notes: [note] }

beforeEach(() => files.remove('Tavora'))
afterEach(() => jest.restoreAllMocks())

function setUp() {
  const store = createTestStore()
  signInWithDownloadRecord(store, ann)
  return {
    store,
    write: (part: Partial<ChapterPart>) =>
      store.dispatch(writeOrUpdateJsonChapter({ ...book, chapter: 3, ...part })),
    open: () => store.dispatch(processJsonChapter(place)),
    refresh: (lists: object) =>
      store.dispatch(updateJsonChapter({ ...book, chapter: 3, userId: ann.id, ...lists })),
    opened: () => getOpenedChapter(store.getState(), place),
    stored: () => getStoredAnnotations(store.getState(), place),
    isDownloaded: (chapter = 3) => getIsChapterDownloaded(store.getState(), { ...book, chapter }),
  }
}

describe('writing', () => {
  it('keeps all parts that arrive together, and passes a late one to the opened chapter', async () => {
    const app = setUp()
    await Promise.all([app.write(text), app.write({ annotations })])
    expect(app.isDownloaded()).toBe(true)
    await app.open()
    await app.write(audio)
    expect(app.opened()).toMatchObject({ textChapter, ...audio, notes: [note], highlights: [] })
    expect(await files.exists(downloadPaths.contentsDraft(place))).toBe(false)
  })

  it("counts a book's chapter early only with its audio, and all of them with the last", async () => {
    const app = setUp()
    app.store.dispatch(action('DOWNLOAD_BOOK_START', book))
    await app.write({ ...audio, chapter: 2 })
    await app.write({ ...ofBook, chapter: 1 })
    await app.write({ ...ofBook, chapter: 2 })
    expect([1, 2, 3].map(app.isDownloaded)).toEqual([false, true, false])
    await app.write({ ...ofBook, isLastItemFromBookDownload: true })
    expect(getBookDownload(app.store.getState(), 'ENGKJV', 'JHN')?.downloaded).toBe(true)
  })

  it("does not count a chapter that was not written when its book's last one is", async () => {
    const app = setUp()
    app.store.dispatch(action('DOWNLOAD_BOOK_START', book))
    jest.spyOn(files, 'writeText').mockRejectedValueOnce(new Error('No space left'))
    await app.write({ ...ofBook, chapter: 1 })
    await app.write({ ...ofBook, isLastItemFromBookDownload: true })
    expect(app.isDownloaded(1)).toBe(false)
  })

  it.each([false, true])(
    'discards a corrupt chapter (part of a book: %s)',
    async (isComingFromBookDownload) => {
      const app = setUp()
      await app.write(text)
      await app.open()
      await files.writeText(downloadPaths.contents(place), '{"id":')
      expect(await app.write({ ...audio, isComingFromBookDownload })).toBe(false)
      expect([app.isDownloaded(), app.opened()]).toEqual([false, undefined])
      expect(await files.exists(downloadPaths.chapter(place))).toBe(false)
    },
  )

  it("leaves another user's download intact when a write is interrupted", async () => {
    const app = setUp()
    await app.write(text)
    signInWithDownloadRecord(app.store, ben)
    const writeText = files.writeText.bind(files)
    jest.spyOn(files, 'writeText').mockImplementationOnce(async (path, content) => {
      await writeText(path, content.slice(0, 10))
      throw new Error('No space left')
    })
    expect(await app.write(text)).toBe(false)
    expect(await readJsonRecord(downloadPaths.contents(place))).toMatchObject({ textChapter })
  })

  it.each(['', '..'])('writes and removes nothing for the book "%s"', async (bookId) => {
    const app = setUp()
    await app.write(text)
    const touched = [jest.spyOn(files, 'writeText'), jest.spyOn(files, 'remove')]
    expect(await app.write({ ...text, bookId })).toBe(false)
    for (const spy of touched) expect(spy).not.toHaveBeenCalled()
  })
})

describe('reading', () => {
  it('prefers the older tree, converts its file and leaves out its annotations', async () => {
    const app = setUp()
    await app.write(text)
    const verses = [{ verse_start: 1, verse_text: 'Old' }]
    const old = { chapter: '3', filesets: { text: { verses } }, annotations: { notes: [note] } }
    await files.writeText(downloadPaths.oldFile(place), JSON.stringify(old))
    await app.open()
    expect(app.opened()).toMatchObject({ id: 3, text: { verses: [{ id: 1, verseText: 'Old' }] } })
    expect(JSON.stringify(app.opened())).not.toContain(note.notes)
  })

  it.each([undefined, 'null', '{"id":'])('stores nothing of the file %s', async (content) => {
    const app = setUp()
    if (content) await files.writeText(downloadPaths.contents(place), content)
    expect([(await app.open()).ok, app.opened()]).toEqual([false, undefined])
  })
})

describe('annotations', () => {
  it("gives a file's annotations to their owner only, also through a refresh", async () => {
    const app = setUp()
    await app.write({ ...text, annotations })
    await app.open()
    expect(app.stored()?.notes).toEqual([note])

    signInWithDownloadRecord(app.store, ben)
    await app.write(text)
    expect(app.stored()).toBeUndefined()
    await app.refresh({ notes: [note] })
    await app.refresh({ userId: ben.id, bookmarks: [bookmark] })
    expect(app.stored()).toEqual({ bookmarks: [bookmark], highlights: [], notes: [] })
  })

  const changed = { ...note, notes: 'Changed' }
  it.each([
    ['an empty list', true, { bookmarks: [] }, [], [note]],
    [
      'a list that has not loaded',
      true,
      { bookmarks: undefined, notes: [changed] },
      [bookmark],
      [changed],
    ],
    [
      'foreign and temporary entries',
      true,
      {
        notes: [
          { ...note, chapter: 4 },
          { ...note, id: 'temp-1' },
        ],
      },
      [bookmark],
      [],
    ],
    ['an offline copy', false, { bookmarks: [] }, [bookmark], [note]],
  ])('is refreshed with %s', async (_, online, lists, bookmarks, notes) => {
    const app = setUp()
    await app.write({ ...text, annotations })
    setOnline(app.store, online)
    await app.refresh(lists)
    await app.open()
    expect(app.stored()).toEqual({ bookmarks, highlights: [], notes })
  })

  it('holds a note made offline until its replay has ended', async () => {
    const app = setUp()
    await app.write(text)
    await app.refresh({ bookmarks: [bookmark] })
    setOnline(app.store, false)
    await app.store.dispatch(createNote({ ...verse, chapterStart: 3, notes: 'New' }))
    expect(app.stored()?.notes).toMatchObject([{ notes: 'New' }])
    app.store.dispatch(action('QUEUED_ACTION_DONE', { tempId: String(app.stored()?.notes[0]?.id) }))
    expect(app.stored()?.notes).toEqual([])
  })
})
