/*
 * Checks the downloads reducer by feeding it actions directly, without a store. Two fixtures
 * describe a user in the middle of a download, and the tests then follow a sign-out, an expired
 * token and a series of annotation changes. The reducer must not alter its input, as the tests
 * share the same starting state.
 */
import { action, type Action } from '@/core/actions'
import type { BibleDownloadState } from '@/core/records/download'
import { placeholderBible } from '@/features/bible/records/bibleRecords'

import { downloadsReducer, initialState, type DownloadsState } from './downloadsSlice'

const running = { downloading: true, downloaded: false, percentageDownloaded: 0 }
const done = { downloading: false, downloaded: true, percentageDownloaded: 1 }

/**
 * The shares say 0 although chapter 1 is done, so a correct share afterwards can only come from a
 * fresh count.
 */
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
    // One of the two chapters in JHN is done, hence 0.5 for the book and, as it is the only book,
    // for the Bible.
    const halfDone = { downloading: false, downloaded: false, percentageDownloaded: 0.5 }

    // With the records set aside, everything else must be back at its initial value: status, user,
    // queue and flag.
    expect({ ...downloads, bibles: {} }).toEqual(initialState)
    expect(downloads.bibles['1001']?.ENGKJV).toMatchObject({
      ...halfDone,
      books: { byId: { JHN: { ...halfDone, chapters: { 1: done, 2: { downloading: false } } } } },
    })
  },
)

it('keeps the queue of a user whose token has expired', () => {
  const failed = action('VALIDATE_TOKEN_FAILED', { error: { message: 'Expired', code: 401 } })
  // `toBe` asks for the very same object, so the action must not change anything at all.
  expect(downloadsReducer(downloading, failed)).toBe(downloading)
})

it("keeps a chapter's annotations in sync with the user's changes", () => {
  // Note, highlight and bookmark share the id 12, so deleting the highlight must not touch the
  // other two.
  const place = { id: 12, bibleId: 'ENGKJV', bookId: 'JHN', chapter: 1 }
  const fields = { ...place, bookName: 'John', verseStart: 14, verseEnd: 14 }
  const note = { ...fields, notes: 'First' }
  const highlight = { ...fields, highlightedColor: '#FFC445' }
  const bookmark = { ...fields, verse: 14 }

  // Each action works on the result of the one before. The highlight is created with a numeric id
  // but deleted with the id as a string, and both must match.
  const { bibles } = [
    action('SAVE_DOWNLOADED_ANNOTATIONS', {
      ...place,
      annotations: { bookmarks: [], highlights: [], notes: [note] },
    }),
    action('HIGHLIGHT_CREATE_SUCCESS', { ...place, highlight }),
    action('BOOKMARK_CREATE_SUCCESS', { ...place, bookmark }),
    action('NOTE_CREATE_SUCCESS', { ...place, id: 13, note: { ...note, id: 13 } }),
    action('NOTE_UPDATE_SUCCESS', { ...place, note: { ...note, notes: 'Changed' } }),
    action('HIGHLIGHT_DELETE_SUCCESS', { ...place, id: '12', highlight }),
  ].reduce(downloadsReducer, downloading)

  // The first note here is number 13, still "First"; the changed note 12 comes after it. The empty
  // highlights list shows that the deletion found its entry.
  expect(bibles['1001']?.ENGKJV?.books.byId.JHN?.chapters[1]?.annotations).toMatchObject({
    notes: [{ notes: 'First' }, { notes: 'Changed' }],
    highlights: [],
    bookmarks: [{ verse: 14 }],
  })
})
