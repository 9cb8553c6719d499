/*
 * Brings a store to the point where a signed-in user has asked for a Bible but holds none of it.
 * One book list feeds both the Bible's record and its books' initial state, so the two agree.
 */
import { action } from '@/core/actions'
import type { User } from '@/core/records/user'
import { initialBibleState } from '@/features/bible/records/bibleRecords'
import { initialBooksState } from '@/features/bible/records/bookRecords'
import type { AppStore } from '@/store/shared/storeHooks'

/**
 * Both orders come from the position in the list: Ruth gets 0 and John 1.
 */
const list = [
  { bookId: 'RUT', name: 'Ruth', testament: 'OT' as const, chapters: [1, 2] },
  { bookId: 'JHN', name: 'John', testament: 'NT' as const, chapters: [1, 2, 3] },
].map((book, n) => ({ ...book, bookOrder: n, testamentOrder: n }))

const bible = initialBibleState({
  abbr: 'ENGKJV',
  name: 'King James',
  language: 'English',
  iso: 'eng',
  books: list,
})

/** Signs the user in with a download record of a five-chapter ENGKJV, of which nothing has arrived. */
export function signInWithDownloadRecord(store: AppStore, user: User) {
  // The session is ended first, and the download is recorded only once the new user is signed in.
  store.dispatch(action('LOG_OUT'))
  store.dispatch(action('LOGIN_SUCCESS', { user }))
  store.dispatch(action('DOWNLOAD_BIBLE_USER', { bible, books: initialBooksState(list) }))
}
