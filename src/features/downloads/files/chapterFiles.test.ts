/*
 * Tests how chapter files are written, read into the store as opened chapters, and kept in step
 * with a user's annotations. Every test gets a fresh store with ann signed in through setUp, and
 * starts without files from the test before. Files do not belong to a store's user, so tests that
 * sign in ben afterwards check what he may see or damage of ann's download.
 */
import { action } from '@/core/actions'
import { createNote } from '@/features/annotations/notes/noteActions'
import { files } from '@/platform/files/files'
import { signInWithDownloadRecord } from '@dev/testing/sampleDownloads'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import {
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
const text = { textChapter }
const audioFile = {
  bookId: 'JHN',
  bookName: 'John',
  chapterStart: 3,
  path: 'audio.mp3',
  fileset: { id: 'ENGKJVN1DA' },
}
const audio = { audioChapter: { audio: audioFile }, timestamps: [{ verseStart: 16, timestamp: 3 }] }
const annotations = { userId: ann.id, bookmarks: [bookmark], notes: [note] }

// All downloads lie below this folder, so no test finds files of an earlier one.
beforeEach(() => files.remove('Tavora'))
afterEach(() => jest.restoreAllMocks())

function setUp() {
  const store = createTestStore()
  signInWithDownloadRecord(store, ann)
  return {
    store,
    // A file alone does not make a chapter count as downloaded. A part with text is therefore
    // followed by the success action, as in a real download, unless the write rejects. Audio or
    // annotations alone leave the record unchanged.
    async write(part: Partial<ChapterPart>) {
      await store.dispatch(writeOrUpdateJsonChapter({ ...place, ...part }))
      if (part.textChapter)
        store.dispatch(action('WRITE_JSON_CHAPTER_SUCCESS', { ...place, ...part }))
    },
    open: () => store.dispatch(processJsonChapter(place)),
    // The given lists come last, so a test can also replace the user id.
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
    // Both writes go to the same file at once. If each read it before the other had written, the
    // later one would drop the other's part.
    await Promise.all([app.write(text), app.write({ annotations })])
    expect(app.isDownloaded()).toBe(true)
    await app.open()
    // The chapter is already open, so the audio has to reach the store without another open().
    await app.write(audio)
    // No highlights were given anywhere, yet an opened chapter is expected to have a list for
    // them.
    expect(app.opened()).toMatchObject({ textChapter, ...audio, notes: [note], highlights: [] })
  })

  it('discards a corrupt chapter', async () => {
    const app = setUp()
    await app.write(text)
    await app.open()
    // The JSON breaks off, so the audio cannot be merged into it. The chapter then has to leave
    // the record, the store and the disk together, or it would count as downloaded but be
    // unreadable.
    await files.writeText(downloadPaths.contents(place), '{"id":')
    await expect(app.write(audio)).rejects.toThrow()
    expect([app.isDownloaded(), app.opened()]).toEqual([false, undefined])
    expect(await files.exists(downloadPaths.chapter(place))).toBe(false)
  })

  it("leaves another user's download intact when a write fails", async () => {
    const app = setUp()
    await app.write(text)
    signInWithDownloadRecord(app.store, ben)
    // Only the next write fails. The path contains no user, so ben's attempt is aimed at the very
    // file that ann downloaded.
    jest.spyOn(files, 'writeText').mockRejectedValueOnce(new Error('No space left'))
    await expect(app.write(text)).rejects.toThrow()
    // Read from the disk, because ben's record says nothing about ann's file.
    expect(await readJsonRecord(downloadPaths.contents(place))).toMatchObject({ textChapter })
  })

  // With ".." the path would lead from the Bible's folder back up to the folder of all downloads,
  // where a write or a cleanup would hit other files.
  it.each(['', '..'])('writes and removes nothing for the book "%s"', async (bookId) => {
    const app = setUp()
    await app.write(text)
    // The spies come after the valid write, so its calls are not counted.
    const touched = [jest.spyOn(files, 'writeText'), jest.spyOn(files, 'remove')]
    await expect(app.write({ ...text, bookId })).rejects.toThrow()
    for (const spy of touched) expect(spy).not.toHaveBeenCalled()
  })
})

describe('reading', () => {
  it('prefers the older tree, converts its file and leaves out its annotations', async () => {
    const app = setUp()
    await app.write(text)
    // The older format has snake-case keys and groups audio by kind: "drama" is expected to come
    // out as "audio_drama", and "verse_start" as "verseStart".
    const verses = [{ verse_start: 1, verse_text: 'Old' }]
    const drama = [{ verse_start: 1, timestamp: 2 }]
    const old = {
      filesets: { text: { verses }, audio: { drama: audioFile } },
      timestamps: { drama },
      annotations: { notes: [note] },
    }
    await files.writeText(downloadPaths.oldFile(place), JSON.stringify(old))
    // The recording has to exist beside the old file, since a path is expected only for audio that
    // is found there.
    await files.writeText(downloadPaths.oldFile(place, 'audio.mp3'), 'sound')
    await app.open()
    expect(app.opened()).toMatchObject({
      textChapter: { text: { verses: [{ verseStart: 1, verseText: 'Old' }] } },
      audioFiles: { audio_drama: downloadPaths.oldFile(place, 'audio.mp3') },
      timestamps: { audio_drama: [{ verseStart: 1, timestamp: 2 }] },
    })
    // Searches the whole chapter as text, so the note is noticed under whatever key it might
    // appear. The old file does not say whose notes it holds.
    expect(JSON.stringify(app.opened())).not.toContain(note.notes)
  })

  // Only the last segment of the stored path matters: "/gone/installation/audio.mp3" is looked up
  // as "audio.mp3" in the folder of the contents, in either tree. A file of another name is not
  // accepted instead, and "x/.." yields no file name.
  it.each([
    ['/gone/installation/audio.mp3', 'ENGKJV/JHN/3/', 'audio.mp3', true],
    ['B04_03.mp3', 'ENGKJV/JHN/3/', 'B04_03.mp3', true],
    ['B04_03.mp3', 'audio/ENGKJV/JHN/3/', 'B04_03.mp3', true],
    ['audio.mp3', 'ENGKJV/JHN/3/', 'other.mp3', false],
    ['x/..', 'ENGKJV/JHN/3/', 'audio.mp3', false],
  ])('looks for the audio %s beside the file in %s', async (path, below, name, isFound) => {
    const app = setUp()
    const folder = `Tavora/downloads/${below}`
    const contents = { processed: true, audio: { audio: { ...audioFile, path } } }
    await files.writeText(`${folder}contents.json`, JSON.stringify(contents))
    await files.writeText(folder + name, 'sound')
    await app.open()
    expect(app.opened()?.audioFiles).toEqual(isFound ? { audio: folder + name } : {})
  })

  it('is done once for all who open a chapter together, and again after a write', async () => {
    const app = setUp()
    await app.write(text)
    // Set after the first write, so that its own file access does not add to the count.
    const read = jest.spyOn(files, 'readText')
    // The write starts while the chapter is being opened. The store must end up with the new
    // audio, not with the contents read before it.
    await Promise.all([app.open(), app.open(), app.write(audio)])
    expect(app.opened()).toMatchObject(audio)
    // One for both, one by the write, and one after it.
    expect(read).toHaveBeenCalledTimes(3)
  })

  it('keeps only the chapters that were opened last', async () => {
    const { store, write } = setUp()
    const places = Array.from({ length: 30 }, (_, n) => ({ ...book, chapter: n + 1 }))
    // Strictly in turn, since the order of opening decides which chapters stay. Each place
    // overrides the chapter that write() fills in by default.
    for (const each of places) {
      await write({ ...text, ...each })
      await store.dispatch(processJsonChapter(each))
    }
    // The limit is twelve: of chapters 1 to 30, those from 19 to 30 remain.
    expect(places.filter((each) => getOpenedChapter(store.getState(), each))).toEqual(
      places.slice(-12),
    )
  })

  // The cases are no file at all, valid JSON without an object, and JSON that breaks off.
  it.each([undefined, 'null', '{"id":'])('stores nothing of the file %s', async (content) => {
    const app = setUp()
    if (content) await files.writeText(downloadPaths.contents(place), content)
    // A failed read does not reject. It resolves with ok set to false.
    expect([(await app.open()).ok, app.opened()]).toEqual([false, undefined])
  })
})

describe('annotations', () => {
  it("gives a file's annotations to their owner only, also through a refresh", async () => {
    const app = setUp()
    await app.write({ ...text, annotations })
    await app.open()
    expect(app.stored()?.notes).toEqual([note])

    // From here on the file still holds ann's annotations, but the current user is ben.
    signInWithDownloadRecord(app.store, ben)
    // Ben needs a download of his own, as a refresh skips chapters that the current user has not
    // downloaded.
    await app.write(text)
    expect(app.stored()).toBeUndefined()
    // Sent with ann's id by default, so it must change nothing now that ben is signed in.
    await app.refresh({ notes: [note] })
    // The kinds that are not given fall back to ben's stored lists, which are empty, so ann's note
    // must not come back.
    await app.refresh({ userId: ben.id, bookmarks: [bookmark] })
    expect(app.stored()).toEqual({ bookmarks: [bookmark], highlights: [], notes: [] })
  })

  const changed = { ...note, notes: 'Changed' }
  // Each row gives the connection, the refreshed lists, and the bookmarks and notes expected
  // afterwards. The chapter starts with one bookmark and one note, so a kind that is left alone
  // keeps its entry.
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
    // In the row with foreign and temporary entries both notes are filtered out: one is of chapter
    // 4, the other has a temporary id. The list is then empty but not missing, so the stored note
    // is deleted.
    await app.refresh(lists)
    // Offline the refresh returns early and leaves the chapter closed, so it has to be opened
    // here. After an online refresh, opening must not bring back the file's own lists.
    await app.open()
    expect(app.stored()).toEqual({ bookmarks, highlights: [], notes })
  })

  it('holds a note made offline until its replay has ended', async () => {
    const app = setUp()
    await app.write(text)
    // The text was written without annotations, so this first gives the chapter stored lists.
    await app.refresh({ bookmarks: [bookmark] })
    setOnline(app.store, false)
    await app.store.dispatch(createNote({ ...verse, chapterStart: 3, notes: 'New' }))
    expect(app.stored()?.notes).toMatchObject([{ notes: 'New' }])
    // The offline note carries a temporary id, and the end of its replay is reported under that
    // id.
    app.store.dispatch(action('QUEUED_ACTION_DONE', { tempId: String(app.stored()?.notes[0]?.id) }))
    // The temporary note has to go then, while it must have stayed visible until that moment.
    expect(app.stored()?.notes).toEqual([])
  })
})
