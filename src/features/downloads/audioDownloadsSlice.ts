import { DownloadStatus } from '@/core/appTypes'
import type { AudioDownloadItem } from '@/core/records/download'
import { createReducer, processReducers } from '@/core/reducerUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'

import {
  itemKey,
  ofBible,
  ofBook,
  ofChapter,
  ofItem,
  ofVerses,
  type ItemTest,
} from './tables/downloadItems'

export interface AudioDownloadsState {
  /** "paused" while the queue is empty; "hanging" while the user has paused all of it. */
  state: { status: DownloadStatus }
  /** Chapters first, then verse ranges. */
  audioQueue: AudioDownloadItem[]
  /** The size of the current batch, in files. */
  audiosToDownload: number
  audiosDownloaded: number
}

declare module '@/core/actions' {
  interface ActionPayloads {
    ADD_AUDIO_TO_QUEUE: { queue: AudioDownloadItem[] }
    COMPLETE_AUDIO_DOWNLOAD: AudioDownloadItem
    /** The service has refused it for good. */
    DOWNLOAD_AUDIO_FAILED: AudioDownloadItem
    /** These leave the queue unfinished, and are worth asking for again. */
    DOWNLOAD_AUDIO_DROPPED: { queue: AudioDownloadItem[] }
    /** With `bibleId`, the recordings of other paused Bibles stay paused. */
    TOGGLE_AUDIO_DOWNLOADING: { shouldDownload: boolean; bibleId?: string }
  }
}

export const initialState: AudioDownloadsState = {
  state: { status: DownloadStatus.PAUSED },
  audioQueue: [],
  audiosToDownload: 0,
  audiosDownloaded: 0,
}

const isAllPaused = ({ audioQueue }: AudioDownloadsState) =>
  audioQueue.every(({ isPaused }) => isPaused)

function recount(audio: AudioDownloadsState) {
  if (audio.audioQueue.length === 0) return void Object.assign(audio, initialState)
  audio.audiosToDownload = audio.audiosDownloaded + audio.audioQueue.length
  if (isAllPaused(audio)) audio.state.status = DownloadStatus.HANGING
}

function dropItems(audio: AudioDownloadsState, isDropped: ItemTest) {
  audio.audioQueue = audio.audioQueue.filter((item) => !isDropped(item))
  recount(audio)
}

const rank = ({ type }: AudioDownloadItem) => (type === 'chapter' ? 0 : 1)

export const audioDownloadsReducer = processReducers(initialState, [
  createReducer<AudioDownloadsState>({
    ADD_AUDIO_TO_QUEUE(audio, { queue }) {
      if (queue.length === 0) return
      // Recordings of paused Bibles do not hold up others, as a pause of the whole queue does.
      if (isAllPaused(audio)) audio.state.status = DownloadStatus.DOWNLOADING
      const added = new Set(queue.map(itemKey))
      const kept = audio.audioQueue.filter((item) => !item.isPaused || !added.has(itemKey(item)))
      const items = uniqueBy([...kept, ...queue], itemKey)
      audio.audioQueue = items.sort((a, b) => rank(a) - rank(b))
      recount(audio)
    },
    COMPLETE_AUDIO_DOWNLOAD(audio, item) {
      audio.audiosDownloaded += 1
      dropItems(audio, ofItem(item))
    },
    DOWNLOAD_AUDIO_FAILED: (audio, item) => dropItems(audio, ofItem(item)),
    DOWNLOAD_AUDIO_DROPPED(audio, { queue }) {
      const keys = new Set(queue.map(itemKey))
      dropItems(audio, (item) => keys.has(itemKey(item)))
    },
    TOGGLE_AUDIO_DOWNLOADING(audio, { shouldDownload, bibleId }) {
      if (audio.audioQueue.length === 0) return
      audio.state.status = shouldDownload ? DownloadStatus.DOWNLOADING : DownloadStatus.HANGING
      if (!shouldDownload) return
      for (const item of audio.audioQueue) {
        if (!bibleId || item.bibleId === bibleId) delete item.isPaused
      }
      recount(audio)
    },
    PAUSE_DOWNLOAD_SUCCESS(audio, { bibleId }) {
      for (const item of audio.audioQueue) if (item.bibleId === bibleId) item.isPaused = true
      recount(audio)
    },

    DOWNLOADED_VERSE_DELETE: (audio, range) => dropItems(audio, ofVerses(range)),
    DOWNLOADED_CHAPTER_DELETE: (audio, place) => dropItems(audio, ofChapter(place)),
    DOWNLOADED_BOOK_DELETE: (audio, place) => dropItems(audio, ofBook(place)),
    DOWNLOADED_BIBLE_DELETE: (audio, place) => dropItems(audio, ofBible(place)),
  }),
])
