import type { ChapterPlace } from '@/core/records/bible'
import type { ChapterFileContents, DownloadedChapter } from '@/core/records/download'
import { inTurn } from '@/core/utils/inTurn'
import { isRecord } from '@/core/utils/isRecord'
import { files } from '@/platform/files/files'

import { toDownloadedChapter } from '../oldestLayout/toDownloadedChapter'
import { downloadPaths } from './downloadPaths'

export async function readJsonRecord(path: string) {
  const content: unknown = JSON.parse(await files.readText(path))
  if (!isRecord(content)) throw new Error(`Not a chapter file: "${path}"`)
  return content
}

/**
 * The paths of the chapter's existing recordings. Only the file name of a stored path is used,
 * since its folder may be that of an earlier installation.
 */
async function findAudioFiles(
  { audioChapter }: DownloadedChapter,
  place: ChapterPlace,
  getPath: typeof downloadPaths.audio,
) {
  const found: ChapterFileContents['audioFiles'] = {}
  for (const kind of ['audio', 'audio_drama'] as const) {
    try {
      const name = audioChapter?.[kind]?.path.split('/').at(-1)
      const path = name && getPath(place, name)
      if (path && (await files.exists(path))) found[kind] = path
    } catch {
      // Without a usable file name the recording counts as missing, and the stream plays.
    }
  }
  return found
}

async function readContents(place: ChapterPlace): Promise<ChapterFileContents> {
  const oldPath = downloadPaths.oldFile(place)
  const isOld = await files.exists(oldPath)
  const content = await readJsonRecord(isOld ? oldPath : downloadPaths.contents(place))
  const chapter = toDownloadedChapter(content)
  const getPath = isOld ? downloadPaths.oldFile : downloadPaths.audio
  return { ...chapter, audioFiles: await findAudioFiles(chapter, place, getPath) }
}

/** The reader and the player open a chapter at the same time, and share one read. */
const reads = new Map<string, Promise<ChapterFileContents>>()

/** A chapter's contents, from the old folder if it is there. Rejects if missing or corrupt. */
export async function readChapterFile(place: ChapterPlace) {
  const path = downloadPaths.contents(place)
  const read =
    reads.get(path) ?? inTurn(path, () => readContents(place)).finally(() => reads.delete(path))
  reads.set(path, read)
  return read
}
