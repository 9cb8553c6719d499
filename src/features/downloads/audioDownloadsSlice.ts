import { DownloadStatus } from '@/core/appTypes'
import type { AudioDownloadItem } from '@/core/records/download'
import { processReducers } from '@/core/reducerUtils'

export interface AudioDownloadsState {
  /** "paused" is set by the app; "hanging" is set by the user, and only the user clears it. */
  state: { status: DownloadStatus }
  /** Chapters first, then verse ranges. */
  audioQueue: AudioDownloadItem[]
  audioQueueBeingProcessed: AudioDownloadItem[]
  /** The size of the current batch, in files. */
  audiosToDownload: number
  audiosDownloaded: number
  /** When the queue last made progress; the watchdog restarts a stalled queue. */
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
