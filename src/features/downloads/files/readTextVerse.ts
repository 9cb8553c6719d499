import type { VerseRange } from '@/core/records/download'
import type { PlaylistItemText } from '@/core/records/playlist'
import { files } from '@/platform/files/files'

import { downloadPaths } from './downloadPaths'
import { readJsonRecord } from './readChapterFile'

/** The downloaded text of a passage; false when there is none. Rejects for a corrupt file. */
export async function readTextVerse(range: VerseRange) {
  const path = downloadPaths.verseText(range)
  return (await files.exists(path)) && ((await readJsonRecord(path)) as PlaylistItemText)
}
