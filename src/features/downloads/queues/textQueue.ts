import { action } from '@/core/actions'
import type { BookDownloadItem, ChapterDownloadItem, DownloadItem } from '@/core/records/download'
import type { RootState } from '@/store/rootState'

import { getBookDownload, getIsChapterDownloaded } from '../downloadSelectors'
import { downloadCopyrightBible } from '../fetchers/downloadCopyrightBible'
import { getTextBook, getTextChapter, getTextVerse } from '../fetchers/textFetchers'
import { downloadPaths } from '../files/downloadPaths'
import { isHeldByOthers, removeFiles } from '../files/removeFiles'
import type { Queue } from './createQueueDriver'

/** Removes what a failed item has written, except chapters that some user holds. */
function removeLeftovers(state: RootState, item: BookDownloadItem | ChapterDownloadItem) {
  const ofBook = Object.keys(getBookDownload(state, item.bibleId, item.bookId)?.chapters ?? {})
  const unheld = (item.type === 'chapter' ? [item.chapter] : ofBook.map(Number))
    .map((chapter) => ({ ...item, chapter }))
    .filter((place) => !getIsChapterDownloaded(state, place) && !isHeldByOthers(state, place))
  void removeFiles(() => unheld.map(downloadPaths.chapter))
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
      // The next request for this Bible asks for it again.
      dispatch(action('DOWNLOAD_COPYRIGHT_FAILURE', item))
      return false
    }
    if (item.type === 'verse') {
      dispatch(action('DOWNLOAD_VERSE_FAILURE', item))
      return true
    }
    // The failure may drop the record that names the book's chapters.
    const state = getState()
    if (item.type === 'book') dispatch(action('DOWNLOAD_BOOK_FAILURE', item))
    else dispatch(action('DOWNLOAD_CHAPTER_FAILURE', item))
    removeLeftovers(state, item)
    return true
  },
}
