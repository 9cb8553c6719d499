import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { action } from '@/core/actions'
import { toFailure } from '@/core/failure'
import type { Book, BookPlace, ChapterPlace } from '@/core/records/bible'
import type { DownloadItem, VerseDownloadItem } from '@/core/records/download'
import type { AppThunk } from '@/core/thunkUtils'
import { getBibleDownload } from '@/store/shared/selectors'

import { getBookDownload, isBibleComplete, isBookComplete } from '../downloadSelectors'
import { downloadUserBible, loadCatalogue } from '../loadCatalogue'
import { askForDrama, checkFreeStorage } from './downloadDialogs'
import { buildVersesToQueue, getRelatedVerses, type DownloadablePassage } from './passageItems'

type Request = AppThunk<Promise<void>>

/** Adds the items to the queues, with what their Bibles need: a record and the copyright. */
const enqueue =
  (items: DownloadItem[]): AppThunk =>
  (dispatch, getState) => {
    const copyrights: DownloadItem[] = []
    for (const bibleId of new Set(items.map((item) => item.bibleId))) {
      dispatch(downloadUserBible(bibleId))
      const record = getBibleDownload(getState(), bibleId)
      if (!record?.copyrightsDownloaded) copyrights.push({ type: 'copyright', bibleId })
    }
    const all = [...items, ...getRelatedVerses(getState(), items)]
    const verses = all.filter((item): item is VerseDownloadItem => item.type === 'verse')
    dispatch(action('ADD_DOWNLOAD_TO_QUEUE', { downloads: [...all, ...copyrights] }))
    dispatch(action('ADD_AUDIO_TO_QUEUE', { queue: verses }))
  }

interface Selection {
  bibleId: string
  isWanted: (book: Book) => boolean
  /** Only this chapter of the wanted book. */
  chapter?: number
  onQueued?: () => void
}

const requestBooks =
  ({ bibleId, isWanted, chapter, onQueued }: Selection): Request =>
  async (dispatch, getState) => {
    const { currentUserId } = getState().downloads
    const catalogue = await dispatch(loadCatalogue(bibleId)).catch((error: unknown) =>
      showUnreportedFailure(toFailure(error)),
    )
    // A guest who has signed in meanwhile still gets the download.
    if (currentUserId && getState().downloads.currentUserId !== currentUserId) return
    const books = catalogue?.books.filter(isWanted) ?? []
    if (books.length === 0) return

    function queue(dramaticReading: boolean) {
      const items = books.map(({ bookId, testament: bookTestament }): DownloadItem => {
        const book = { bibleId, bookId, bookTestament, dramaticReading }
        return chapter ? { ...book, type: 'chapter', chapter } : { ...book, type: 'book' }
      })
      dispatch(enqueue(items))
      onQueued?.()
    }
    const count = chapter ? 1 : books.reduce((sum, book) => sum + book.chapters.length, 0)
    const { length } = getState().downloads.queue
    await checkFreeStorage(count + length, () => askForDrama(queue), true)
  }

export const downloadChapter = ({ bibleId, bookId, chapter }: ChapterPlace) =>
  requestBooks({ bibleId, chapter, isWanted: (book) => book.bookId === bookId })

export const downloadBook = ({ bibleId, bookId }: BookPlace) =>
  requestBooks({ bibleId, isWanted: (book) => book.bookId === bookId })

/**
 * Downloads the books that are not complete yet, those of the New Testament first, and goes on with
 * the recordings that were paused.
 */
export const downloadBible =
  (bibleId: string, onDownloadStart?: () => void): Request =>
  async (dispatch, getState) => {
    const resumeAudio = action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload: true, bibleId })
    if (isBibleComplete(getBibleDownload(getState(), bibleId))) return void dispatch(resumeAudio)
    await dispatch(
      requestBooks({
        bibleId,
        isWanted: ({ bookId }) => !isBookComplete(getBookDownload(getState(), bibleId, bookId)),
        onQueued() {
          dispatch(action('DOWNLOADING_ALL', { isDownloadingAll: true }))
          dispatch(resumeAudio)
          onDownloadStart?.()
        },
      }),
    )
  }

/** Downloads the text and the audio of a playlist's passages. */
export const downloadPlaylist =
  (passages: DownloadablePassage[]): Request =>
  async (dispatch, getState) => {
    const verses = buildVersesToQueue(passages)
    if (verses.length === 0) return
    const bibleIds = [...new Set(verses.map(({ bibleId }) => bibleId))]
    const { currentUserId } = getState().downloads
    // The passages need no catalogue; without it their Bible is merely not listed as a download.
    await Promise.allSettled(bibleIds.map((bibleId) => dispatch(loadCatalogue(bibleId))))
    if (currentUserId && getState().downloads.currentUserId !== currentUserId) return

    await checkFreeStorage(verses.length + getState().downloads.queue.length, () =>
      dispatch(enqueue(verses)),
    )
  }

/** Downloads only the text of the passages. */
export const downloadVerses =
  (passages: DownloadablePassage[], onQueued?: () => void): Request =>
  (dispatch, getState) =>
    checkFreeStorage(passages.length + getState().downloads.queue.length, () => {
      dispatch(action('ADD_DOWNLOAD_TO_QUEUE', { downloads: buildVersesToQueue(passages) }))
      onQueued?.()
    })
