/*
 * Stores a chapter whose text, audio and annotations may arrive separately, as one JSON file. A
 * part is turned into the fields it brings, laid over what the file holds, and read again if the
 * chapter is open. If that fails, the chapter is kept or discarded depending on who has downloaded
 * it and whether its file still parses, and the caller gets the original error.
 */
import { action } from '@/core/actions'
import type { ChapterAnnotations } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import type { DownloadedChapter } from '@/core/records/download'
import type { AppThunk } from '@/core/thunkUtils'
import { inTurn } from '@/core/utils/inTurn'
import { log } from '@/core/utils/log'
import { files } from '@/platform/files/files'

import { getIsChapterDownloaded, getOpenedChapter } from '../downloadSelectors'
import { processJsonChapter } from './chapterFileActions'
import { downloadPaths } from './downloadPaths'
import { readJsonRecord } from './readChapterFile'
import { isDownloadedByOthers, removeFiles } from './removeFiles'

export interface ChapterPart
  extends ChapterPlace, Pick<DownloadedChapter, 'textChapter' | 'audioChapter' | 'timestamps'> {
  /** `userId` is their owner, who may have signed out since. */
  annotations?: Partial<ChapterAnnotations> & { userId: number }
}

/**
 * Absent parts must add no key at all, since the result is spread over the stored fields. A part
 * with only text for chapter 3 gives the place, `id: 3`, `chapterId: 3` and `textChapter`, so
 * stored audio survives. New audio without timestamps brings `{}`, which clears those of the
 * previous recording; timestamps without audio are dropped.
 */
function toFields(part: ChapterPart): DownloadedChapter {
  const { bibleId, bookId, chapter, textChapter, audioChapter, timestamps = {}, annotations } = part
  return {
    id: chapter,
    bibleId,
    bookId,
    chapterId: chapter,
    ...(textChapter && { textChapter }),
    ...(audioChapter && { audioChapter, timestamps }),
    ...(annotations && {
      annotationsOwner: annotations.userId,
      highlights: annotations.highlights ?? [],
      bookmarks: annotations.bookmarks ?? [],
      notes: annotations.notes ?? [],
    }),
  }
}

function mergeIntoFile(part: ChapterPart) {
  const path = downloadPaths.contents(part)
  return inTurn(path, async () => {
    // Reading and writing share one turn, or two parts arriving together could both start from the
    // same contents and the later write would lose the other part. A missing file gives `false`,
    // which spreads to nothing; a corrupt one throws before anything is overwritten.
    const stored = (await files.exists(path)) && (await readJsonRecord(path))
    await files.writeText(path, JSON.stringify({ ...stored, ...toFields(part) }))
  })
}

async function isReadable(place: ChapterPlace) {
  try {
    await readJsonRecord(downloadPaths.contents(place))
    return true
  } catch {
    // The failure is logged already.
    return false
  }
}

/** Deletes a chapter after a failed write, unless it is somebody's download and still readable. */
const discardChapter =
  (place: ChapterPlace): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isOwn = getIsChapterDownloaded(getState(), place)
    const isHeld = isOwn || isDownloadedByOthers(getState(), place)
    // A failed write must not cost a user a download that still works. A chapter that nobody has
    // as downloaded goes even if its file is readable.
    if (isHeld && (await isReadable(place))) return
    if (isOwn) dispatch(action('DOWNLOAD_CHAPTER_FAILURE', place))
    dispatch(action('DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS', place))
    await removeFiles(() => [downloadPaths.chapter(place)])
  }

/** Merges a part of a chapter into its file. A file that cannot be read is discarded. */
export const writeOrUpdateJsonChapter =
  (part: ChapterPart): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const place = { bibleId: part.bibleId, bookId: part.bookId, chapter: part.chapter }
    try {
      await mergeIntoFile(part)
    } catch (error) {
      log('Chapter file not written', error)
      await dispatch(discardChapter(place))
      throw error
    }
    // A chapter can be opened before its audio has arrived.
    if (getOpenedChapter(getState(), place)) await dispatch(processJsonChapter(place))
  }
