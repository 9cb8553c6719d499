import * as v from 'valibot'

import { bibleSchema, type Bible, type ChapterPlace } from '@/core/records/bible'
import { chapterFileSchema, verseSchema, type WireVerse } from '@/core/records/chapter'
import type { BibleDownloadState } from '@/core/records/download'
import { dictionary, list, number, optional, record, type Infer } from '@/core/records/lenient'
import { camelizeKeys } from '@/core/utils/keyCase'
import { log } from '@/core/utils/log'
import { initialBibleState } from '@/features/bible/records/bibleRecords'
import { initialBooksState } from '@/features/bible/records/bookRecords'
import { files } from '@/platform/files/files'

import { initialState, type DownloadsState } from '../downloadsSlice'
import { downloadPaths } from '../files/downloadPaths'
import { pauseBibleDownloadingItems } from '../tables/downloadProgress'
import { fullyDownloaded, getInitialBible } from '../tables/downloadRecords'
import { readV0File } from './readV0File'

const storedBibleSchema = record({
  ...bibleSchema.entries,
  meta: optional(record({ downloadedAt: optional(number) })),
})
/**
 * Keyed by fileset id, with the recordings of that fileset as a list.
 */
const audioFilesSchema = dictionary(list(chapterFileSchema))
type AudioFiles = Infer<typeof audioFilesSchema>

/** Moves the chapter's recording into its folder, and returns its entry for the chapter file. */
async function takeAudio(bible: Bible, audioFiles: AudioFiles, place: ChapterPlace) {
  // The first fileset whose recording is in place wins. One without an entry for this chapter, or
  // whose file name is refused or cannot be moved, gives way to the next.
  for (const [id, entries] of Object.entries(audioFiles)) {
    const file = entries.find(
      (of) => of.bookId === place.bookId && of.chapterStart === place.chapter,
    )
    const name = file?.path.split('/').at(-1)
    if (!name) continue
    try {
      const [from, to] = [
        downloadPaths.v0Audio(place.bibleId, name),
        downloadPaths.audio(place, name),
      ]
      // An import that was interrupted has moved it already.
      if (!(await files.exists(to))) await files.move(from, to)
    } catch (error) {
      log('Audio not imported', error)
      continue
    }
    // The catalogue may not list this fileset. Its type is then undefined, and `importChapter`
    // files the recording under `audio`.
    const fileset = bible.filesets?.hlxProd?.find((entry) => entry.id === id)
    const { type: setTypeCode, size: setSizeCode } = fileset ?? {}
    const source = { id, assetId: 'hlxProd', setTypeCode, setSizeCode }
    return { ...file, id, path: name, artwork: null, fileset: source }
  }
  return undefined
}

async function importChapter(
  bible: Bible,
  all: AudioFiles,
  place: ChapterPlace,
  verses: WireVerse[],
) {
  // The audio goes first, so an interruption before the contents are written leaves a chapter that
  // can be imported again, with its recording found at the new path.
  const found = await takeAudio(bible, all, place)
  // Either text or audio is enough. With neither, the throw keeps the caller from marking the
  // chapter as downloaded.
  if (!found && verses.length === 0) throw new Error('The chapter is empty')
  const kind = found?.fileset.setTypeCode === 'audio_drama' ? 'audio_drama' : 'audio'
  const timestamp = { audio: false, audio_drama: false }
  const contents = {
    ...place,
    id: place.chapter,
    filenames: found ? [found.path] : [],
    audio: found ? { [kind]: { ...found, verseEnd: verses.at(-1)?.verseEnd } } : {},
    text: {
      formattedVerses: '',
      verses: verses.map((verse) => ({ ...verse, id: verse.verseStart, timestamp })),
    },
    video: {},
    timestamps: {},
    processed: true,
  }
  await files.writeText(downloadPaths.contents(place), JSON.stringify(contents))
}

async function importBible(bibleId: string, stored: unknown, chapters: object, audio: unknown) {
  const { meta, ...fields } = v.parse(storedBibleSchema, camelizeKeys(stored))
  const bible = initialBibleState(fields)
  // Both orders come from the position in the stored list: the first book gets 1 in each.
  const books = bible.books.map((book, n) => ({ ...book, bookOrder: n + 1, testamentOrder: n + 1 }))
  const download = getInitialBible(bible, initialBooksState(books))
  download.state.downloadedAt = meta?.downloadedAt ?? download.state.downloadedAt
  const audioFiles = v.parse(audioFilesSchema, audio ?? {})

  for (const [key, verses] of Object.entries(chapters)) {
    // One dictionary holds the chapters of all Bibles, under keys such as "ENGKJV-JHN-3". Keys of
    // another Bible, or of a book or chapter that the new record lacks, are skipped.
    const [owner, bookId = '', chapter = ''] = key.split('-')
    const book = owner === bibleId && download.books.byId[bookId]
    if (!book || !book.chapters[chapter]) continue
    try {
      const place = { bibleId: bible.id, bookId, chapter: Number(chapter) }
      // The stored verse is spread last, so its own fields win and the place only fills in what it
      // lacks.
      const inPlace = (verse: object) => ({ ...place, ...(camelizeKeys(verse) as object) })
      const parsed = v.parse(list(verseSchema), (verses as object[]).map(inPlace))
      await importChapter(bible, audioFiles, place, parsed)
      book.chapters[chapter] = fullyDownloaded()
    } catch (error) {
      log('Chapter not imported', key, error)
    }
  }
  pauseBibleDownloadingItems(download)
  return download
}

/**
 * Takes over the downloads of the app's first version: three JSON files and a folder of audio. A
 * chapter counts as downloaded only once its file is written.
 */
export async function importV0Downloads(userId: string): Promise<DownloadsState> {
  // These reads are outside the `try`, so an unreadable file rejects the whole import, at a point
  // where nothing has been moved or written.
  const bibles = await readV0File('bibles.json')
  const chapters = await readV0File('chapters.json')
  const filesets = await readV0File('filesets.json')

  const records: Record<string, BibleDownloadState> = {}
  for (const [bibleId, stored] of Object.entries(bibles)) {
    try {
      const download = await importBible(bibleId, stored, chapters, filesets[bibleId])
      // Filed under the id from the parsed Bible, which is also the one its chapter folders use,
      // rather than under the key of the stored entry.
      records[download.meta.id] = download
    } catch (error) {
      log('Bible not imported', bibleId, error)
    }
  }
  return { ...initialState, currentUserId: userId, bibles: { [userId]: records } }
}
