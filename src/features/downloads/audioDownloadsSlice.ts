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
  /** "paused" while the queue is empty; "hanging" from a pause until the user resumes it. */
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
    TOGGLE_AUDIO_DOWNLOADING: { shouldDownload: boolean }
  }
}

export const initialState: AudioDownloadsState = {
  state: { status: DownloadStatus.PAUSED },
  audioQueue: [],
  audiosToDownload: 0,
  audiosDownloaded: 0,
}

function recount(audio: AudioDownloadsState) {
  if (audio.audioQueue.length === 0) Object.assign(audio, initialState)
  else audio.audiosToDownload = audio.audiosDownloaded + audio.audioQueue.length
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
      const items = uniqueBy([...audio.audioQueue, ...queue], itemKey)
      audio.audioQueue = items.sort((a, b) => rank(a) - rank(b))
      if (audio.state.status === DownloadStatus.PAUSED) {
        audio.state.status = DownloadStatus.DOWNLOADING
      }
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
    TOGGLE_AUDIO_DOWNLOADING(audio, { shouldDownload }) {
      if (audio.audioQueue.length === 0) return
      audio.state.status = shouldDownload ? DownloadStatus.DOWNLOADING : DownloadStatus.HANGING
    },

    DOWNLOADED_VERSE_DELETE: (audio, range) => dropItems(audio, ofVerses(range)),
    DOWNLOADED_CHAPTER_DELETE: (audio, place) => dropItems(audio, ofChapter(place)),
    DOWNLOADED_BOOK_DELETE: (audio, place) => dropItems(audio, ofBook(place)),
    DOWNLOADED_BIBLE_DELETE: (audio, place) => dropItems(audio, ofBible(place)),
  }),
])
