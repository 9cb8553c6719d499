import type { ChapterPlace } from '@/core/records/bible'
import type { LegacyChapter } from '@/core/records/chapter'
import type { ConvertedChapter, DownloadedChapter } from '@/core/records/download'
import { isRecord } from '@/core/utils/isRecord'
import { camelizeKeys } from '@/core/utils/keyCase'
import { initialChapterState } from '@/features/bible/records/chapterRecords'
import { files } from '@/platform/files/files'

import { downloadPaths } from './downloadPaths'

export async function readJsonRecord(path: string) {
  const content: unknown = JSON.parse(await files.readText(path))
  if (!isRecord(content)) throw new Error(`Not a chapter file: "${path}"`)
  return content
}

/**
 * A chapter's contents, from the older tree if they are there. Rejects for a missing or corrupt
 * file.
 */
export async function readChapterFile(
  place: ChapterPlace,
): Promise<DownloadedChapter | ConvertedChapter> {
  const oldPath = downloadPaths.oldFile(place)
  const isOld = await files.exists(oldPath)
  // The older format's `annotations` have no owner, so they are shown to nobody.
  const { annotations, ...fields } = await readJsonRecord(
    isOld ? oldPath : downloadPaths.contents(place),
  )
  const { bibleId, bookId, chapter: id } = place
  if (!isOld || fields.processed) return { id, chapterId: id, bibleId, bookId, ...fields }

  const legacy = camelizeKeys({ ...fields, id }) as LegacyChapter
  return { ...initialChapterState(legacy), bibleId, bookId }
}
