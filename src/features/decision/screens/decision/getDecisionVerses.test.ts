import { translateText } from '@/i18n/translate'

import { getDecisionVerses } from './getDecisionVerses'

const pieces = (...texts: string[]) =>
  texts.map((verseText) => ({ verseText, bookNameAlt: 'Juan' }))

it("joins a pair of verses, and falls back to the interface's texts where a Bible has none", () => {
  const verses = getDecisionVerses([
    {
      bookId: 'JHN',
      chapter: '10',
      verseStart: 27,
      verseEnd: 28,
      text: pieces('Oyen,', 'y les doy;'),
    },
    { bookId: 'JHN', chapter: 3, verseStart: 16, verseEnd: null, text: [] },
  ])

  expect(verses.get('johnTenTwentySevenTwentyEight')).toEqual({
    verseText: 'Oyen, y les doy.',
    nomenclature: 'Juan 10:27 & 28',
  })
  expect(verses.get('johnThreeSixteen')).toEqual({
    verseText: translateText('forGodSoLovedTheWorld'),
    nomenclature: 'John 3:16',
  })
})
