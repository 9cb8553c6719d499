import { DownloadStatus } from '@/core/appTypes'
import type { AudioDownloadItem } from '@/core/records/download'
import { processReducers } from '@/core/reducerUtils'

export interface AudioDownloadsState {
  /** "paused" is the app's doing; "hanging" is the user's, and only the user ends it. */
  state: { status: DownloadStatus }
  /** Chapters first, then verse ranges. */
  audioQueue: AudioDownloadItem[]
  audioQueueBeingProcessed: AudioDownloadItem[]
  /** The size of the current batch, in files. */
  audiosToDownload: number
  audiosDownloaded: number
  /** When the queue last moved; the watchdog restarts a queue that stands still. */
  lastUpdate: number
}

export const initialState: AudioDownloadsState = {
  state: { status: DownloadStatus.PAUSED },
  audioQueue: [],
  audioQueueBeingProcessed: [],
  audiosToDownload: 0,
  audiosDownloaded: 0,
  lastUpdate: Date.now(),
}

export const audioDownloadsReducer = processReducers(initialState, [])
