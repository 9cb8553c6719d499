/*
 * Fixes the folder layout of downloads and the ids, file names and numbers that must not become
 * part of a path. If the expected paths changed, files already on a device would no longer be
 * found.
 */
import { downloadPaths } from './downloadPaths'

const place = { bibleId: 'ENGKJV', bookId: '1JN', chapter: 3 }
const range = { ...place, verseStart: 16, verseEnd: 18 }

it('keeps the layout that devices already hold', () => {
  // In the name of a verse file, chapter, book and range run together: 3, 1JN, 16 and 18 give
  // "31JN16to18".
  expect([
    downloadPaths.chapter(place),
    downloadPaths.audio(place),
    downloadPaths.verseText(range),
    downloadPaths.logo('ENGKJV', 'bible-society.png'),
    downloadPaths.oldFile(place),
  ]).toEqual([
    'Tavora/downloads/ENGKJV/1JN/3/',
    'Tavora/downloads/ENGKJV/1JN/3/audio.mp3',
    'Tavora/downloads/ENGKJV/1JN/verses/31JN16to18.json',
    'Tavora/downloads/ENGKJV/copyrights/logos/bible-society.png',
    'Tavora/downloads/audio/ENGKJV/1JN/3/contents.json',
  ])
})

it.each(['', '.', '..', '@/features/json', 'a/b', 'a\\b', '/etc', '%2e%2e', 'a\n', null])(
  'rejects %j as an id and as a file name',
  (given) => {
    // The cast gets null past the compiler, since the check has to hold at run time too.
    const name = given as string
    expect(() => downloadPaths.bible(name)).toThrow('Not a name')
    expect(() => downloadPaths.book({ ...place, bookId: name })).toThrow('Not a name')
    expect(() => downloadPaths.audio(place, name)).toThrow('Not a name')
  },
)

it.each([NaN, -1, 1.5, '..', undefined])('rejects %s as a number', (given) => {
  const number = given as number
  expect(() => downloadPaths.chapter({ ...place, chapter: number })).toThrow('Not a chapter')
  // The last verse must pass the same check as a chapter, hence the same message.
  expect(() => downloadPaths.verseAudio({ ...range, verseEnd: number })).toThrow('Not a chapter')
})
