import { DownloadStatus, TestamentTypes } from '@/core/appTypes'
import type { DownloadItem } from '@/core/records/download'
import { createReducer } from '@/core/reducerUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'

import type { DownloadsState } from '../downloadsSlice'
import { itemKey, ofBible } from './downloadItems'
import {
  dropItems,
  endDownloadingAll,
  findBible,
  pauseBibleDownloadingItems,
} from './downloadProgress'
import { notDownloaded } from './downloadRecords'

declare module '@/core/actions' {
  interface ActionPayloads {
    ADD_DOWNLOAD_TO_QUEUE: { downloads: DownloadItem[] }
    DOWNLOADING_ALL: { isDownloadingAll: boolean }
    CHANGE_DOWNLOAD_STATUS: { downloadStatus: DownloadStatus }
    PAUSE_DOWNLOAD_SUCCESS: { bibleId: string }
  }
}

/** Books go first, those of the New Testament before the others. */
function rank(item: DownloadItem) {
  if (item.type !== 'book') return 2
  return item.bookTestament === TestamentTypes.NEW ? 0 : 1
}

function markDownloading(downloads: DownloadsState, item: DownloadItem) {
  const bible = findBible(downloads, item)
  if (!bible || (item.type !== 'book' && item.type !== 'chapter')) return
  const book = (bible.books.byId[item.bookId] ??= { ...notDownloaded(), chapters: {} })
  if (item.type === 'book') bible.downloading = book.downloading = true
  else (book.chapters[item.chapter] ??= notDownloaded()).downloading = true
}

export const downloadQueueTable = createReducer<DownloadsState>({
  ADD_DOWNLOAD_TO_QUEUE(downloads, { downloads: added }) {
    if (added.length === 0) return
    const queue = uniqueBy([...downloads.queue, ...added], itemKey)
    downloads.queue = queue.sort((a, b) => rank(a) - rank(b))
    for (const item of added) markDownloading(downloads, item)
    downloads.state.status = DownloadStatus.DOWNLOADING
  },

  DOWNLOADING_ALL(downloads, { isDownloadingAll }) {
    downloads.isDownloadingAll = isDownloadingAll
  },
  CHANGE_DOWNLOAD_STATUS({ state }, { downloadStatus }) {
    state.status = downloadStatus
  },

  PAUSE_DOWNLOAD_SUCCESS(downloads, place) {
    dropItems(downloads, ofBible(place))
    const bible = findBible(downloads, place)
    if (!bible) return
    bible.resumeDownload ||= bible.downloading
    pauseBibleDownloadingItems(bible)
    endDownloadingAll(downloads)
  },
})
