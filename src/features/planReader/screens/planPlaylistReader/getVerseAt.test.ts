/*
 * Checks which verse index getVerseAt finds in a chapter's track and in a passage's.
 */
import { getVerseAt } from './getVerseAt'

const chapter = { fullChapter: true, itemTimestamps: { 1: 2, 2: 5.2, 3: 11 } }
/**
 * Less the first start, 100, these are 0, 4 and 9, so position 5 gives index 1.
 */
const part = { fullChapter: false, itemTimestamps: { 9: 100, 10: 104, 11: 109 } }

test.each([
  ["a chapter's introduction", chapter, 1, -1],
  ['the very start of a verse', chapter, 5.2, 0],
  ['a chapter', chapter, 6, 1],
  ['a passage timed from the start of its chapter', part, 5, 1],
  ['a passage without timestamps', { ...part, itemTimestamps: null }, 5, -1],
])('the playing verse in %s', (_, passage, position, index) => {
  expect(getVerseAt(passage, position)).toBe(index)
})
