import { action } from '@/core/actions'
import type { ChapterAnnotations } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import type { DownloadedChapter } from '@/core/records/download'
import type { AppThunk } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { files } from '@/platform/files/files'
import type { RootState } from '@/store/rootState'

import { getBookDownload, getOpenedChapter } from '../downloadSelectors'
import { processJsonChapter } from './chapterFileActions'
import { downloadPaths } from './downloadPaths'
import { readJsonRecord } from './readChapterFile'

export interface ChapterPart
  extends ChapterPlace, Pick<DownloadedChapter, 'textChapter' | 'audioChapter' | 'timestamps'> {
  /** `userId` is the user for whom they were fetched, who need not be signed in any more. */
  annotations?: Partial<ChapterAnnotations> & { userId: number }
  isComingFromBookDownload?: boolean
  isLastItemFromBookDownload?: boolean
  /** The chapter counts as downloaded with this part. */
  shouldProcessChapters?: boolean
}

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

async function mergeIntoFile(place: ChapterPlace, fields: DownloadedChapter) {
  const path = downloadPaths.contents(place)
  const merged = { ...((await files.exists(path)) && (await readJsonRecord(path))), ...fields }
  // An interrupted write must not leave a partial chapter file.
  const draft = downloadPaths.contentsDraft(place)
  await files.writeText(draft, JSON.stringify(merged))
  await files.move(draft, path)
  return merged
}

/** The files are shared, so one user's failure must not destroy another's intact download. */
async function isNeededByOthers({ downloads }: RootState, place: ChapterPlace) {
  const isHeld = Object.entries(downloads.bibles).some(
    ([userId, bibles]) =>
      userId !== downloads.currentUserId &&
      bibles[place.bibleId]?.books.byId[place.bookId]?.chapters[place.chapter]?.downloaded,
  )
  return isHeld && readJsonRecord(downloadPaths.contents(place)).then(Boolean, () => false)
}

const discardChapter =
  (place: ChapterPlace): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(action('DOWNLOAD_CHAPTER_FAILURE', place))
    try {
      if (await isNeededByOthers(getState(), place)) return
      dispatch(action('DELETE_CHAPTER_FROM_DOWNLOADED_CHAPTERS', place))
      await files.remove(downloadPaths.chapter(place))
    } catch (error) {
      log('Chapter folder not removed', error)
    }
  }

const writePart =
  (part: ChapterPart): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { bibleId, bookId, chapter, isComingFromBookDownload } = part
    const place = { bibleId, bookId, chapter }
    try {
      const { audioChapter = {} } = await mergeIntoFile(place, toFields(part))
      // A chapter can be opened before its audio has arrived.
      if (getOpenedChapter(getState(), place)) await dispatch(processJsonChapter(place))

      const awaitsAudio = isComingFromBookDownload && Object.keys(audioChapter).length === 0
      if (part.shouldProcessChapters && !awaitsAudio) {
        dispatch(action('WRITE_JSON_CHAPTER_SUCCESS', place))
      }
      if (part.isLastItemFromBookDownload) {
        // A book that has failed or was paused midway may lack its earlier chapters.
        const shouldProcessChapters = Boolean(
          getBookDownload(getState(), bibleId, bookId)?.downloading,
        )
        dispatch(action('WRITE_JSON_BOOK_SUCCESS', { bibleId, bookId, shouldProcessChapters }))
      }
      return true
    } catch (error) {
      log('Chapter file not written', error)
      if (isComingFromBookDownload) dispatch(action('DOWNLOAD_BOOK_FAILURE', { bibleId, bookId }))
      await dispatch(discardChapter(place))
      return false
    }
  }

let lastWrite: Promise<unknown> = Promise.resolve()

/**
 * Merges a part of a chapter into its file and resolves to whether that worked. Writes are
 * serialised, so that none overwrites another and a book finishes only after its earlier chapters.
 */
export const writeOrUpdateJsonChapter =
  (part: ChapterPart): AppThunk<Promise<boolean>> =>
  (dispatch) => {
    const write = lastWrite.then(() => dispatch(writePart(part)))
    lastWrite = write
    return write
  }
