import { DownloadStatus } from '@/core/appTypes'
import type { BibleDownloadState, DownloadItem, VerseDownloadState } from '@/core/records/download'
import type { User } from '@/core/records/user'
import { createReducer, processReducers } from '@/core/reducerUtils'
import { isTokenRefused } from '@/features/account/isTokenRefused'

import { pauseBibleDownloadingItems } from './downloadProgress'

export interface DownloadsState {
  /** `queuing` is true while the text queue's driver works through the queue. */
  state: { queuing: boolean; status: DownloadStatus }
  /** Empty while nobody is signed in. */
  currentUserId: string
  /** User id → Bible id → record. The files are shared by all users; only these records are not. */
  bibles: Record<string, Record<string, BibleDownloadState>>
  queue: DownloadItem[]
  queueBeingProcessed: DownloadItem[]
  isDownloadingAll: boolean
  /** Bible id → verse key ("3JHN16to18") → record. */
  verses: Record<string, Record<string, VerseDownloadState>>
}

export const initialState: DownloadsState = {
  state: { queuing: false, status: DownloadStatus.PAUSED },
  currentUserId: '',
  bibles: {},
  queue: [],
  queueBeingProcessed: [],
  isDownloadingAll: false,
  verses: {},
}

function enterUser(downloads: DownloadsState, { user }: { user: User }) {
  downloads.currentUserId = String(user.id)
}

/** The user's records stay for their next sign-in. */
function leaveUser(downloads: DownloadsState) {
  Object.values(downloads.bibles[downloads.currentUserId] ?? {}).forEach(pauseBibleDownloadingItems)
  downloads.state = { ...initialState.state }
  downloads.currentUserId = ''
  downloads.queue = []
  downloads.queueBeingProcessed = []
  downloads.isDownloadingAll = false
}

export const downloadsReducer = processReducers(initialState, [
  createReducer<DownloadsState>({
    LOGIN_SUCCESS: enterUser,
    REGISTER_USER_SUCCESS: enterUser,
    LOG_OUT: leaveUser,
    USER_UNREGISTERED: leaveUser,
    VALIDATE_TOKEN_FAILED(downloads, { error }) {
      if (isTokenRefused(error)) leaveUser(downloads)
    },
  }),
])
