/*
 * Checks references for single chapters, verse ranges and ranges across chapters, including '3'
 * and 3 counting as the same chapter.
 */
import { getBibleLocationDescription } from './getBibleLocationDescription'

it.each([
  [{ chapter: 3 }, 'John 3'],
  [{ chapter: 3, verseStart: 16, verseEnd: 16 }, 'John 3:16'],
  [{ chapter: 3, verseStart: 16, verseEnd: 18 }, 'John 3:16-18'],
  [{ chapterStart: 3, chapterEnd: 4 }, 'John 3-4'],
  [{ chapterStart: 3, chapterEnd: 4, verseStart: 16, verseEnd: 16 }, 'John 3:16-4:16'],
  [{ chapterStart: '3', chapterEnd: 3, verseStart: 16, verseEnd: '16' }, 'John 3:16'],
  [{ bookName: '', chapter: 3 }, 'JHN 3'],
])('describes %j as %s', (range, text) => {
  // `range` is spread last, so an empty `bookName` replaces 'John' and the id is used.
  expect(getBibleLocationDescription({ bookId: 'JHN', bookName: 'John', ...range })).toBe(text)
})
