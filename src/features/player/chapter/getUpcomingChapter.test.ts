import { action } from '@/core/actions'
import type { WireBook } from '@/core/records/bible'
import { setDetailBible } from '@/features/bible/locationActions'
import { initialState as downloads } from '@/features/downloads/downloadsSlice'
import { sampleBibleDownload } from '@dev/testing/sampleBibleDownload'
import { createTestStore } from '@dev/testing/testStore'

import { getUpcomingChapter } from './getUpcomingChapter'

const bibleId = 'ENGKJV'
const books = ['GEN', 'EXO', 'JHN', 'REV'].map((bookId, index): WireBook => ({
  bookId,
  name: bookId,
  testament: index < 2 ? 'OT' : 'NT',
  chapters: [1, 2, 3],
  bookOrder: index + 1,
  testamentOrder: index + 1,
}))

test.each([
  ['GEN 2', 1, true, 'GEN 3'],
  ['EXO 3', 1, true, 'JHN 1'],
  ['REV 3', 1, true, 'GEN 1'],
  ['EXO 1', -1, true, 'GEN 1'],
  ['GEN 1', -1, true, 'REV 1'],
  ['JHN 1', 1, false, 'JHN 2'],
  ['GEN 3', 1, false, 'JHN 1'],
  ['JHN 1', -1, false, undefined],
] as const)('from %s by %i, online %s: %s', (from, direction, online, expected) => {
  const bibles = { [downloads.currentUserId]: { [bibleId]: sampleBibleDownload } }
  const store = createTestStore({ online, preloadedState: { downloads: { ...downloads, bibles } } })
  const [bookId, chapter] = from.split(' ')
  store.dispatch(action('BIBLE_BOOKS_SUCCESS', { bibleId, books }))
  store.dispatch(setDetailBible({ bibleId, bookId, chapter }))

  const place = getUpcomingChapter(store.getState(), direction)
  expect(place && `${place.bookId} ${place.chapter}`).toBe(expected)
})
