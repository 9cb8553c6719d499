import { formatDate, parseStoredDate, translateDate } from './dates'
import { activateDictionary } from './translate'

const march7 = new Date(2024, 2, 7)

it("writes a date in the dictionary's pattern, month first without one", () => {
  activateDictionary('ko', { date: { formats: { default: '%Y/%m/%d' } } })
  expect(translateDate(march7)).toBe('2024/03/07')
  activateDictionary('de')
  expect(translateDate(march7)).toBe('03/07/2024')
})

it.each([
  ['en', 'yyyy-MM-dd HH:mm:ss', '2024-03-07 18:05:09'],
  ['en', 'MMM d', 'Mar 7'],
  ['de', 'MMMM dd, yyyy', 'März 07, 2024'],
  ['zh_TW', 'MMM', '3月'],
  ['fa', 'MMMM', 'مارس'],
] as const)('writes in %s by the pattern %s', (locale, pattern, expected) => {
  activateDictionary(locale)
  expect(formatDate(new Date(2024, 2, 7, 18, 5, 9), pattern)).toBe(expected)
})

it('reads a stored date month first, whatever the language', () => {
  activateDictionary('de')
  expect(parseStoredDate('03/07/2024')).toEqual(march7)
  expect(parseStoredDate('2024-03-07 23:00:00')).toEqual(march7)
})

it.each(['2024-02-30', '13/01/2024', '2024-3-7', ''])('rejects "%s"', (text) =>
  expect(parseStoredDate(text)).toBeNull(),
)
