import type { OpenedChapter } from '@/features/downloads/files/useGetDownloadedChapter'

import { fromDownload } from './recordings'

const chapter: OpenedChapter = {
  id: 3,
  bibleId: 'ENGKJV',
  bookId: 'JHN',
  downloaded: true,
  downloading: false,
  percentageDownloaded: 1,
  state: { loading: false, error: false },
}

test.each([
  ['/gone/installation/audio.mp3', false, 'file://Tavora/downloads/ENGKJV/JHN/3/audio.mp3'],
  ['B04_03.mp3', false, 'file://Tavora/downloads/audio/ENGKJV/JHN/3/B04_03.mp3'],
  ['B04_03.mp3', true, 'file://Tavora/downloads/ENGKJV/JHN/3/B04_03.mp3'],
  ['x/..', false, undefined],
])('the stored path %s, migrated %s', (path, processed, expected) => {
  const audio = { bookId: 'JHN', bookName: 'John', chapterStart: 3, fileset: { id: 'DA' }, path }
  const stored = { ...chapter, processed, audioChapter: { audio } }
  expect(fromDownload('audio', stored)?.path).toBe(expected)
})
