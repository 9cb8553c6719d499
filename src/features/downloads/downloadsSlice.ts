import { DownloadStatus } from '@/core/appTypes'
import type { BibleDownloadState, DownloadItem, VerseDownloadState } from '@/core/records/download'
import type { User } from '@/core/records/user'
import { createReducer, processReducers } from '@/core/reducerUtils'

import { adoptGuestDownloads } from './tables/adoptGuestDownloads'
import { chapterAnnotationTable, dropTemporaryRecord } from './tables/chapterAnnotationTable'
import { downloadDeletionTable } from './tables/downloadDeletionTable'
import { pauseBibleDownloadingItems } from './tables/downloadProgress'
import { downloadProgressTable } from './tables/downloadProgressTable'
import { downloadQueueTable } from './tables/downloadQueueTable'

export interface DownloadsState {
  /**
   * The status of the text queue: "paused" while it is empty, and after a restart until the user
   * decides.
   */
  state: { status: DownloadStatus }
  /** Empty for a guest and after a sign-out, but not when the user's token has expired. */
  currentUserId: string
  /** User id → Bible id → record. Only these records are per user; all users share the files. */
  bibles: Record<string, Record<string, BibleDownloadState>>
  queue: DownloadItem[]
  isDownloadingAll: boolean
  /** Bible id → verse key ("3JHN16to18") → record. */
  verses: Record<string, Record<string, VerseDownloadState>>
}

export const initialState: DownloadsState = {
  state: { status: DownloadStatus.PAUSED },
  currentUserId: '',
  bibles: {},
  queue: [],
  isDownloadingAll: false,
  verses: {},
}

function enterUser(downloads: DownloadsState, { user }: { user: User }) {
  // What somebody else has queued must not end up in this user's records.
  if (downloads.currentUserId !== String(user.id)) leaveUser(downloads)
  downloads.currentUserId = String(user.id)
}

/** The user's records stay for their next sign-in. */
function leaveUser(downloads: DownloadsState) {
  Object.values(downloads.bibles[downloads.currentUserId] ?? {}).forEach(pauseBibleDownloadingItems)
  downloads.state = { ...initialState.state }
  downloads.currentUserId = ''
  downloads.queue = []
  downloads.isDownloadingAll = false
}

export const downloadsReducer = processReducers(initialState, [
  downloadProgressTable,
  downloadDeletionTable,
  downloadQueueTable,
  chapterAnnotationTable,
  createReducer<DownloadsState>({
    QUEUED_ACTION_DONE(downloads, { tempId }) {
      if (tempId) dropTemporaryRecord(downloads, tempId)
    },
    GUEST_SIGNED_IN: adoptGuestDownloads,
    LOGIN_SUCCESS: enterUser,
    VALIDATE_TOKEN_SUCCESS: (downloads, user) => enterUser(downloads, { user }),
    REGISTER_USER_SUCCESS: enterUser,
    LOG_OUT: leaveUser,
    USER_UNREGISTERED: leaveUser,
  }),
])
