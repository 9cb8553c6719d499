import { DownloadStatus, TestamentTypes } from '@/core/appTypes'
import type { ChapterDownloadItem, DownloadItem } from '@/core/records/download'
import { createReducer } from '@/core/reducerUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'

import type { DownloadsState } from '../downloadsSlice'
import {
  dropItems,
  findBible,
  ofBible,
  pauseBibleDownloadingItems,
  processDownloadState,
} from './downloadProgress'
import { notDownloaded } from './downloadRecords'

declare module '@/core/actions' {
  interface ActionPayloads {
    PROCESS_QUEUE_START: { shouldResetList?: boolean }
    PROCESS_QUEUE_SUCCESS: undefined
    PROCESS_QUEUE_FAILED: undefined
    ADD_DOWNLOAD_TO_QUEUE: { downloads: DownloadItem[] }
    ADD_DOWNLOAD_TO_QUEUE_BEING_PROCESSED: { download: DownloadItem }
    DOWNLOADING_ALL: { isDownloadingAll: boolean }
    CHANGE_DOWNLOAD_STATUS: { downloadStatus: DownloadStatus }
    PAUSE_DOWNLOAD_SUCCESS: { bibleId: string }
    PAUSE_DOWNLOAD_FAILED: { bibleId: string }
  }
}

/** Books go first, those of the New Testament before the others. */
function rank(item: DownloadItem) {
  if (item.type !== 'book') return 2
  return item.bookTestament === TestamentTypes.NEW ? 0 : 1
}

function markDownloading(downloads: DownloadsState, item: ChapterDownloadItem) {
  const bible = findBible(downloads, item)
  if (!bible) return
  const book = (bible.books.byId[item.bookId] ??= { ...notDownloaded(), chapters: {} })
  const chapter = (book.chapters[item.chapter] ??= notDownloaded())
  chapter.downloading = true
}

function endRun({ state }: DownloadsState) {
  state.queuing = false
}

export const downloadQueueTable = createReducer<DownloadsState>({
  PROCESS_QUEUE_START(downloads, { shouldResetList }) {
    if (shouldResetList) {
      for (const item of downloads.queue) item.downloading = false
      downloads.queueBeingProcessed = []
    }
    downloads.state.queuing = true
  },
  PROCESS_QUEUE_SUCCESS: endRun,
  PROCESS_QUEUE_FAILED: endRun,

  ADD_DOWNLOAD_TO_QUEUE(downloads, { downloads: added }) {
    const queue = uniqueBy([...downloads.queue, ...added], (item) => JSON.stringify(item))
    downloads.queue = queue.sort((a, b) => rank(a) - rank(b))
    for (const item of added) {
      if (item.type === 'chapter') markDownloading(downloads, item)
      if (item.type === 'book') processDownloadState(downloads, item)
    }
    downloads.state.status = DownloadStatus.DOWNLOADING
  },
  ADD_DOWNLOAD_TO_QUEUE_BEING_PROCESSED(downloads, { download }) {
    downloads.queueBeingProcessed.push(download)
  },

  DOWNLOADING_ALL(downloads, { isDownloadingAll }) {
    downloads.isDownloadingAll = isDownloadingAll
  },
  CHANGE_DOWNLOAD_STATUS({ state }, { downloadStatus }) {
    state.status = downloadStatus
  },

  PAUSE_DOWNLOAD_SUCCESS(downloads, place) {
    dropItems(downloads, ofBible(place))
    downloads.state = { queuing: false, status: DownloadStatus.PAUSED }
    if (downloads.queue.length === 0) downloads.isDownloadingAll = false
    const bible = findBible(downloads, place)
    if (!bible) return
    bible.resumeDownload = bible.downloading
    pauseBibleDownloadingItems(bible)
  },
  PAUSE_DOWNLOAD_FAILED(downloads, place) {
    downloads.state.queuing = true
    const bible = findBible(downloads, place)
    if (bible) bible.resumeDownload = false
  },
})
