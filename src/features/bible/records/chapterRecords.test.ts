/*
 * Covers the conversion of chapter data: timestamps become spans, spans attach to verses, paths
 * become URLs, and chapters of the old download layout become current records. The sample verses
 * and files all belong to JHN 3, so the cases differ only in the fields under test.
 */
import type { ChapterAudioFile, LegacyChapter, WireVerse } from '@/core/records/chapter'

import { buildPath, initialChapterState } from './chapterRecords'
import { initialVersesState, parseTimestamps } from './verseRecords'

const verse = (verseStart: number): WireVerse => ({
  bookId: 'JHN',
  bookName: 'John',
  chapter: 3,
  verseStart,
  verseText: `Verse ${verseStart}`,
})

it('makes one span per verse, leaving out the lead-in and repeats', () => {
  // Verse 1 keeps its first start, 2, and gets no end, because the entry after it is a repeat and
  // not verse 2. Verse 3 has no end because nothing follows it.
  const spans = parseTimestamps([
    { verseStart: '0', timestamp: 0 },
    { verseStart: 1, timestamp: 2 },
    { verseStart: 1, timestamp: 4 },
    { verseStart: '2', timestamp: 6.5 },
    { verseStart: 3, timestamp: 9 },
  ])

  expect(spans).toEqual([
    { verseStart: 1, start: 2, end: false },
    { verseStart: 2, start: 6.5, end: 9 },
    { verseStart: 3, start: 9, end: false },
  ])
})

it('gives each verse its own span when the timestamps skip a verse', () => {
  // The starts are 10, 20 and 40, with no entry for verse 3. Matching by position would give verse
  // 3 the start of verse 4.
  const drama = [1, 2, 4].map((verseStart) => ({ verseStart, timestamp: verseStart * 10 }))
  const verses = initialVersesState([1, 2, 3, 4].map(verse), { drama })

  const starts = verses.map(({ timestamp: { audio_drama: span } }) => span && span.start)
  expect(starts).toEqual([10, 20, false, 40])
  expect(verses.map(({ timestamp }) => timestamp.audio)).toEqual([false, false, false, false])
})

// Only the m3u8 paths gain an asset_id, joined with & where a query is already present; without a
// store the path stays as it is.
it.each([
  ['https://a.test/audio.mp3', 'hlx-prod', 'https://a.test/audio.mp3'],
  ['https://a.test/3.m3u8', 'hlx-prod', 'https://a.test/3.m3u8?asset_id=hlx-prod'],
  ['https://a.test/3.m3u8?v=4', 'hlx-vid', 'https://a.test/3.m3u8?v=4&asset_id=hlx-vid'],
  ['https://a.test/3.m3u8', undefined, 'https://a.test/3.m3u8'],
])('builds the URL of %s in the store %s', (path, assetId, url) => {
  expect(buildPath(path, assetId)).toBe(url)
})

describe('a chapter of the old download layout', () => {
  const file = (path: string): ChapterAudioFile => ({
    bookId: 'JHN',
    bookName: 'John',
    chapterStart: 3,
    verseEnd: 0,
    path,
    fileset: { id: 'ENGJXRN2DA' },
  })
  // The chapter number is passed as a string here, and the record's id is expected to be the
  // number 3.
  const chapter = (filesets: LegacyChapter['filesets']) =>
    initialChapterState({ bibleId: 'ENGJXR', bookId: 'JHN', chapter: '3', filesets })

  it('keeps only the audio that has a file, and ends it at the last verse', () => {
    const { id, audio } = chapter({
      audio: { audio: file(''), drama: file('3.mp3') },
      text: { verses: [1, 2].map(verse) },
    })

    // The plain recording has an empty path and is left out. The drama file's verseEnd of 0 gives
    // way to 2, the last verse of the text.
    expect(id).toBe(3)
    expect(audio).toEqual({
      audio_drama: expect.objectContaining({
        id: 'ENGJXRN2DA',
        path: '3.mp3',
        verseEnd: 2,
        artwork: '',
      }),
    })
    // With no usable file left, audio is false and not an empty object.
    expect(chapter({ audio: { audio: file('') } }).audio).toBe(false)
  })

  it('converts its film clips', () => {
    const { video } = chapter({
      video: {
        gospelFilms: [file('a.mp4'), { ...file('b.mp4'), verseStart: 16 }],
        jesusFilms: [
          { componentId: '6101', verses: [3, 4, 5], meta: { title: 'Birth', fileName: 'c.mp4' } },
        ],
      },
    })

    // Both clips carry the same fileset id, so that id alone could not tell them apart.
    expect(new Set(video.GOSPEL_FILMS.map((clip) => clip.id)).size).toBe(2)
    expect(video.JESUS_FILM).toMatchObject([
      { id: '6101', title: 'Birth', path: 'c.mp4', verses: '3-5' },
    ])
  })
})
