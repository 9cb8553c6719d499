import {
  findBookmarks,
  findHighlight,
  findNote,
  getRangeAfterPress,
  NO_VERSES,
} from './verseSelection'

test.each([
  [[5], 5, 5],
  [[5, 8], 5, 8],
  [[5, 8, 4], 4, 8],
  [[5, 8, 4, 2], 2, 2],
  [[5, 8, 4, 2, 2], 0, 0],
  [[5, 8, 6], 0, 0],
  [[5, 8, 8], 5, 7],
  [[5, 8, 5], 6, 8],
])('taps on %j select %i to %i', (taps, verseStart, verseEnd) => {
  expect(taps.reduce(getRangeAfterPress, NO_VERSES)).toEqual({ verseStart, verseEnd })
})

test.each([
  [10, 10, [10]],
  [12, 12, [12]],
  [12, 13, [12]],
  [11, 12, []],
])(
  'the bookmarks of verses %i to %i are those that verses %j show',
  (verseStart, verseEnd, found) => {
    const bookmarks = [
      { verse: 10, verseStart: 10, verseEnd: 12 },
      { verse: 12, verseStart: 12, verseEnd: 12 },
    ]
    const verses = findBookmarks(bookmarks, { verseStart, verseEnd }).map(({ verse }) => verse)
    expect(verses).toEqual(found)
  },
)

test.each([
  [5, 5, undefined],
  [9, 9, '9-9'],
  [3, 4, '3-9'],
  [8, 9, '3-9'],
  [2, 5, undefined],
])('verses %i to %i have the note %s', (verseStart, verseEnd, found) => {
  const notes = [
    { verseStart: 3, verseEnd: 9 },
    { verseStart: 9, verseEnd: 9 },
  ]
  const note = findNote(notes, { verseStart, verseEnd })
  expect(note && `${note.verseStart}-${note.verseEnd}`).toBe(found)
})

test.each([
  [[1, 2], 2],
  [[2, 1], 2],
  [[3, 'temp-1', 2], 'temp-1'],
])('of the overlapping highlights %j a verse shows %s', (ids, shown) => {
  const highlights = ids.map((id) => ({ id, verseStart: 3, verseEnd: 5 }))
  const elsewhere = { id: 9, verseStart: 6, verseEnd: 6 }
  expect(findHighlight([...highlights, elsewhere], 5)?.id).toBe(shown)
})
