import { createSelector } from '@reduxjs/toolkit'

import type { DownloadItem } from '@/core/records/download'
import type { PlaylistDownload } from '@/core/records/playlist'
import type { RootState } from '@/store/rootState'

import { verseKey } from './files/verseKey'
import { toVerseRange, type DownloadablePassage } from './requests/passageItems'
import { itemKey } from './tables/downloadItems'

// Sets, because a playlist can queue hundreds of items and each of its rows looks one up.
const toKeys = (queue: DownloadItem[]) => new Set(queue.map(itemKey))
const getQueuedTexts = createSelector((state: RootState) => state.downloads.queue, toKeys)
const getQueuedAudio = createSelector((state: RootState) => state.audioDownloads.audioQueue, toKeys)

/**
 * How much of these passages is downloaded. It is derived from the records and queues, so it is
 * never out of date. Select it with `shallowEqual`.
 */
export const getPassagesDownload = createSelector(
  (state: RootState) => state.downloads.verses,
  getQueuedTexts,
  getQueuedAudio,
  (_state: RootState, passages: DownloadablePassage[] | undefined) => passages,
  (verses, queuedTexts, queuedAudio, passages = []): Required<PlaylistDownload> => {
    if (passages.length === 0) return { downloaded: false, downloading: false, downloadProgress: 0 }

    let missingFiles = 0
    let isQueued = true
    for (const range of passages.map(toVerseRange)) {
      const { text, audio = text } = verses[range.bibleId]?.[verseKey(range)] ?? {}
      const key = itemKey({ type: 'verse', ...range })
      if (!text) {
        missingFiles += 1
        isQueued &&= queuedTexts.has(key)
      }
      if (!audio) {
        missingFiles += 1
        isQueued &&= queuedAudio.has(key)
      }
    }
    return {
      downloaded: missingFiles === 0,
      downloading: missingFiles > 0 && isQueued,
      downloadProgress: 1 - missingFiles / (2 * passages.length),
    }
  },
)
