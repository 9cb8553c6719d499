import type { Page } from '@playwright/test'

import { action } from '@/core/actions'
import type { ChapterAnnotations } from '@/core/records/annotation'
import type { ChapterPlace, WireBible, WireBook } from '@/core/records/bible'
import type { ChapterFile, VerseTimestamp, WireVerse } from '@/core/records/chapter'
import type { DownloadedChapter } from '@/core/records/download'
import { getPrimaryFilesetMeta } from '@/features/bible/content/filesetChoice'
import { initialBibleState } from '@/features/bible/records/bibleRecords'
import { initialBooksState } from '@/features/bible/records/bookRecords'
import { downloadsReducer } from '@/features/downloads/downloadsSlice'
import { downloadPaths } from '@/features/downloads/files/downloadPaths'
import { getInitialBible } from '@/features/downloads/tables/downloadRecords'
import type { Switches } from '@dev/testing/switches'

import { closeApp, ROOT_TREE } from './closeApp'
import type { Device } from './device'
import { fetchContent } from './fetchContent'
import { openTab } from './steps'

/** Asks for a book of My Bible, without music. */
export async function requestBook(page: Page, name: string) {
  await openTab(page, 'bible')
  await page.getByRole('button', { name: `Download ${name}`, exact: true }).click()
  await page.getByRole('button', { name: 'WITHOUT MUSIC' }).click()
}

interface Download extends ChapterPlace {
  /** Also the plain recording, with its timestamps. */
  withAudio?: boolean
  /** The annotations in the file, and their owner. */
  annotations?: Partial<ChapterAnnotations> & { annotationsOwner: number }
}

async function fetchChapter(services: Switches, download: Download) {
  const { bibleId, bookId, chapter } = download
  const bible = initialBibleState(await fetchContent<WireBible>(services, `bibles/${bibleId}`))
  const books = initialBooksState(
    await fetchContent<WireBook[]>(services, `bibles/${bibleId}/book`),
  )
  const book = books.byId[bookId]
  if (!book) throw new Error(`${bibleId} has no ${bookId}`)
  const { testament } = book

  function filesetId(filesetType: 'text_plain' | 'audio') {
    const fileset = getPrimaryFilesetMeta({
      filesetType,
      testament,
      filesets: bible.filesets?.hlxProd,
      useFilesetForDownload: true,
    })
    if (!fileset) throw new Error(`${bibleId} has no ${filesetType} of ${bookId}`)
    return fileset.id
  }

  const verses = await fetchContent<WireVerse[]>(
    services,
    `download/${filesetId('text_plain')}/${bookId}/${chapter}`,
  )
  const ids = { bibleId, bookId, chapterId: chapter }
  const contents: DownloadedChapter = {
    id: chapter,
    ...ids,
    textChapter: { text: { ...ids, verses, formattedVerses: '', isLoading: false } },
    ...download.annotations,
  }
  if (!download.withAudio) return { bible, books, contents }

  const id = filesetId('audio')
  const [file] = await fetchContent<ChapterFile[]>(services, `download/${id}/${bookId}/${chapter}`)
  if (!file) throw new Error(`${id} has no ${bookId} ${chapter}`)
  const times = await fetchContent<VerseTimestamp[]>(
    services,
    `timestamps/${id}/${bookId}/${chapter}`,
  )
  contents.audioChapter = {
    audio: { ...file, path: downloadPaths.audio(download), fileset: { id } },
  }
  contents.timestamps = times.map((time, n) => ({
    ...time,
    nextTimestamp: times[n + 1]?.timestamp,
  }))
  return {
    bible,
    books,
    contents,
    audio: Buffer.from(await (await fetch(file.path)).arrayBuffer()),
  }
}

/** Writes into the browser's private file system, which is the app's documents folder. */
const writeFile = (page: Page, path: string, content: Buffer) =>
  page.evaluate(
    async ({ names, base64 }) => {
      let folder = await navigator.storage.getDirectory()
      for (const name of names.slice(0, -1)) {
        folder = await folder.getDirectoryHandle(name, { create: true })
      }
      const file = await folder.getFileHandle(names.at(-1) ?? '', { create: true })
      const writer = await file.createWritable()
      await writer.write(Uint8Array.from(atob(base64), (character) => character.charCodeAt(0)))
      await writer.close()
    },
    { names: path.split('/'), base64: content.toString('base64') },
  )

/**
 * Puts a chapter on the device as downloaded by whoever is using the app, and starts the app again.
 * Call it while online.
 */
export async function putDownloadedChapter(
  page: Page,
  device: Device,
  services: Switches,
  download: Download,
) {
  const { bible, books, contents, audio } = await fetchChapter(services, download)
  const tree = await closeApp(page, device)

  await writeFile(page, downloadPaths.contents(download), Buffer.from(JSON.stringify(contents)))
  if (audio) await writeFile(page, downloadPaths.audio(download), audio)

  const stored = tree.downloads
  const records = (stored.bibles[stored.currentUserId] ??= {})
  records[bible.id] ??= getInitialBible(bible, books)
  tree.downloads = downloadsReducer(stored, action('WRITE_JSON_CHAPTER_SUCCESS', download))
  await device.writeStored(ROOT_TREE, JSON.stringify(tree))
  await page.goto('/')
}
