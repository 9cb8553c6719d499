import { mapHighlightColors } from './highlightColors'

const verse = { id: 1, bibleId: 'ENGKJV', bookId: 'JHN', bookName: 'John', chapter: 3 }

it.each([
  ['rgba(255,196,69,1)', '#FFC445'],
  ['#FFC445', 'rgba(255,196,69,1)'],
  ['#ffc445', '#FFC445'],
  ['rgba(135,173,204,1)', '#04D2E7'],
  ['rgba(4, 200, 6, 0.5)', '#7FD713'],
  ['#f0f', '#DD46E0'],
  ['', '#FFC445'],
])('shows a highlight stored as "%s" in %s', (highlightedColor, shown) => {
  const [mapped] = mapHighlightColors([{ ...verse, verseStart: 1, verseEnd: 1, highlightedColor }])
  expect(mapped?.highlightedColor).toBe(shown)
})
