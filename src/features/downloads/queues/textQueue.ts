import { action } from '@/core/actions'
import type { BookDownloadItem, ChapterDownloadItem, DownloadItem } from '@/core/records/download'
import type { RootState } from '@/store/rootState'

import { getBookDownload, getIsChapterDownloaded } from '../downloadSelectors'
import { downloadCopyrightBible } from '../fetchers/downloadCopyrightBible'
import { getTextBook, getTextChapter, getTextVerse } from '../fetchers/textFetchers'
import { downloadPaths } from '../files/downloadPaths'
import { isDownloadedByOthers, removeFiles } from '../files/removeFiles'
import type { Queue } from './createQueueDriver'

/** Deletes what a failed item has written, except chapters that a user has downloaded. */
function removeLeftovers(state: RootState, item: BookDownloadItem | ChapterDownloadItem) {
  const ofBook = Object.keys(getBookDownload(state, item.bibleId, item.bookId)?.chapters ?? {})
  const removable = (item.type === 'chapter' ? [item.chapter] : ofBook.map(Number))
    .map((chapter) => ({ ...item, chapter }))
    .filter((place) => !getIsChapterDownloaded(state, place) && !isDownloadedByOthers(state, place))
  void removeFiles(() => removable.map(downloadPaths.chapter))
}

export const textQueue: Queue<DownloadItem> = {
  limit: 11,

  fetch(job, item) {
    switch (item.type) {
      case 'book':
        return getTextBook(job, item)
      case 'chapter':
        return getTextChapter(job, item)
      case 'verse':
        return getTextVerse(job, item)
      case 'copyright':
        return downloadCopyrightBible(job, item)
    }
  },

  fail: (item) => (dispatch, getState) => {
    if (item.type === 'copyright') {
      // The next download from this Bible requests it again.
      dispatch(action('DOWNLOAD_COPYRIGHT_FAILURE', item))
      return false
    }
    if (item.type === 'verse') {
      dispatch(action('DOWNLOAD_VERSE_FAILURE', item))
      return true
    }
    // Read first: the failure may delete the record with the book's chapters.
    const state = getState()
    if (item.type === 'book') dispatch(action('DOWNLOAD_BOOK_FAILURE', item))
    else dispatch(action('DOWNLOAD_CHAPTER_FAILURE', item))
    removeLeftovers(state, item)
    return true
  },
}
