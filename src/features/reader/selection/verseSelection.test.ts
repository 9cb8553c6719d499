import {
  findHighlight,
  findNote,
  getMatchingAnnotation,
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
  [{ verseStart: 3, verseEnd: 9 }, true],
  [{ verseStart: 1, verseEnd: 5 }, true],
  [{ verse: 3 }, true],
  [{ verse: 5 }, false],
  [{ verseStart: 2, verseEnd: 6 }, false],
])('whether %j is the annotation of verses 3 to 5: %s', (annotation, matches) => {
  const match = getMatchingAnnotation([annotation], { verseStart: 3, verseEnd: 5 })
  expect(match === annotation).toBe(matches)
})

test.each([
  [5, 5, '3-9'],
  [8, 8, '8-8'],
  [2, 5, undefined],
])('verses %i to %i have the note %s', (verseStart, verseEnd, found) => {
  const notes = [
    { verseStart: 3, verseEnd: 9 },
    { verseStart: 8, verseEnd: 8 },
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
