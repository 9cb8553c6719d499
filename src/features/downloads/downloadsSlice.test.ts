import { action, type Action } from '@/core/actions'
import type { BibleDownloadState } from '@/core/records/download'
import { placeholderBible } from '@/features/bible/records/bibleRecords'

import { downloadsReducer, initialState, type DownloadsState } from './downloadsSlice'

const running = { downloading: true, downloaded: false, percentageDownloaded: 0 }
const done = { downloading: false, downloaded: true, percentageDownloaded: 1 }

const record: BibleDownloadState = {
  ...running,
  meta: placeholderBible('ENGKJV'),
  books: {
    byId: { JHN: { ...running, chapters: { 1: done, 2: running } } },
    oldTestamentOrder: [],
    newTestamentOrder: ['JHN'],
    apOrder: [],
  },
  resumeDownload: false,
  copyrightsDownloaded: false,
  state: { downloadedAt: 1 },
}

const downloading: DownloadsState = {
  ...initialState,
  state: { status: 'downloading' },
  currentUserId: '1001',
  bibles: { 1001: { ENGKJV: record } },
  queue: [{ type: 'copyright', bibleId: 'ENGKJV' }],
  isDownloadingAll: true,
}

it.each<Action>([action('LOG_OUT'), action('USER_UNREGISTERED')])(
  "stops the downloads at $type and keeps the user's records",
  (leaving) => {
    const downloads = downloadsReducer(downloading, leaving)
    const halfDone = { downloading: false, downloaded: false, percentageDownloaded: 0.5 }

    expect({ ...downloads, bibles: {} }).toEqual(initialState)
    expect(downloads.bibles['1001']?.ENGKJV).toMatchObject({
      ...halfDone,
      books: { byId: { JHN: { ...halfDone, chapters: { 1: done, 2: { downloading: false } } } } },
    })
  },
)

it('keeps the queue of a user whose token has expired', () => {
  const failed = action('VALIDATE_TOKEN_FAILED', { error: { message: 'Expired', code: 401 } })
  expect(downloadsReducer(downloading, failed)).toBe(downloading)
})
