/*
 * Follows two distinct passages through the text and audio queues of a test store, checking after
 * each stage what the selector derives from records and queues.
 */
import { action } from '@/core/actions'
import { createTestStore } from '@dev/testing/testStore'

import { getPassagesDownload } from './getPassagesDownload'
import { buildVersesToQueue, toVerseRange } from './requests/passageItems'

const passage = (id: number, bibleId: string) => ({
  id,
  bibleId,
  filesetId: `${bibleId}N1DA`,
  bookId: 'MAT',
  chapterStart: 5,
  verseStart: 3,
  verseEnd: 3,
})

it('counts a repeated passage each time, waits for the audio, and shows no progress after a failure', () => {
  const store = createTestStore()
  const [repeated, other] = [passage(1, 'ENGJXR'), passage(2, 'ENGKJV')]
  const passages = [repeated, other, passage(3, 'ENGJXR'), passage(4, 'ENGJXR')]
  const getMarks = () => getPassagesDownload(store.getState(), passages)

  const queue = buildVersesToQueue(passages)
  const audioOf = (of: typeof other) => ({
    ...of,
    ...toVerseRange(of),
    id: '',
    type: 'verse' as const,
  })
  store.dispatch(action('ADD_DOWNLOAD_TO_QUEUE', { downloads: queue }))
  store.dispatch(action('ADD_AUDIO_TO_QUEUE', { queue }))
  store.dispatch(action('COMPLETE_AUDIO_DOWNLOAD', audioOf(repeated)))
  store.dispatch(action('DOWNLOAD_VERSE_SUCCESS', toVerseRange(repeated)))
  // Four passages need eight files. The three equal ones are complete, and the other lacks its
  // text and audio: 1 - 2/8 = 0.75.
  expect(getMarks()).toEqual({ downloading: true, downloaded: false, downloadProgress: 0.75 })

  store.dispatch(action('DOWNLOAD_VERSE_FAILURE', toVerseRange(other)))
  // The audio is still queued, but one missing file outside the queues is enough to end
  // `downloading`.
  expect(getMarks()).toMatchObject({ downloading: false, downloaded: false })

  store.dispatch(action('DOWNLOAD_VERSE_SUCCESS', toVerseRange(other)))
  // The record must hold `audio: false` here, because an absent value would count as equal to the
  // text and complete the passage.
  expect(getMarks()).toMatchObject({ downloading: true, downloaded: false })

  store.dispatch(action('DOWNLOAD_AUDIO_FAILED', audioOf(other)))
  expect(getMarks()).toMatchObject({ downloading: false, downloaded: false })

  store.dispatch(action('COMPLETE_AUDIO_DOWNLOAD', audioOf(other)))
  expect(getMarks()).toEqual({ downloading: false, downloaded: true, downloadProgress: 1 })
  // Without the early return for an empty list, zero missing files would count as downloaded.
  expect(getPassagesDownload(store.getState(), undefined).downloaded).toBe(false)
})
