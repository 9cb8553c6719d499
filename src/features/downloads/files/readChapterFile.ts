import type { ChapterPlace } from '@/core/records/bible'
import type { ChapterFileContents, DownloadedChapter } from '@/core/records/download'
import { isRecord } from '@/core/utils/isRecord'
import { files } from '@/platform/files/files'

import { toDownloadedChapter } from '../oldestLayout/toDownloadedChapter'
import { downloadPaths } from './downloadPaths'
import { inTurn } from './inTurn'

export async function readJsonRecord(path: string) {
  const content: unknown = JSON.parse(await files.readText(path))
  if (!isRecord(content)) throw new Error(`Not a chapter file: "${path}"`)
  return content
}

/**
 * Where the chapter's recordings really are, by kind. A stored path may name a folder of an earlier
 * installation, so only its last name counts.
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
      // Without a usable name it is as good as missing, and the stream plays.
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

/** The reader and the player open a chapter at the same moment, and share one read. */
const reads = new Map<string, Promise<ChapterFileContents>>()

/**
 * A chapter's contents, from the older tree if they are there. Rejects for a missing or corrupt
 * file.
 */
export async function readChapterFile(place: ChapterPlace) {
  const path = downloadPaths.contents(place)
  const read =
    reads.get(path) ?? inTurn(path, () => readContents(place)).finally(() => reads.delete(path))
  reads.set(path, read)
  return read
}
