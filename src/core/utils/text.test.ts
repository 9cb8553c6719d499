import { capitalize, removeAccents, sanitizedMatch, softenCapitals, superScript } from './text'

it.each([
  ["o'neil SMITH", "O'Neil Smith"],
  ["ben's plan", "Ben's Plan"],
  ['3 john', '3 John'],
  ['2timothy', '2timothy'],
  ['GÉNESIS y éxodo', 'Génesis Y Éxodo'],
])('capitalizes %s', (text, expected) => expect(capitalize(text)).toBe(expected))

it.each([
  ['II SAMUEL', 'II Samuel'],
  ['1ST SAMUEL', '1ST Samuel'],
  ["SOLOMON'S SONG", "Solomon's Song"],
  ['ՄԱՏԹԷՈՍ', 'Մատթէոս'],
  ['Offenbarung des Johannes', 'Offenbarung des Johannes'],
])('softens the capitals of %s', (text, expected) => expect(softenCapitals(text)).toBe(expected))

it('raises digits and drops the rest', () => expect(superScript('10-29')).toBe('¹⁰²⁹'))

it.each([
  ['Génesis', 'gen', ['Gen']],
  ['Génesis', 'gén', null],
  ['1.2 (a-b)', '1.2 (a-', ['1.2 (a-']],
  ['102', '1.2', null],
])('looks in %s for %s', (text, query, expected) =>
  expect(sanitizedMatch(text, query)).toEqual(expected),
)

it.each([
  ['Génesis', 'gén'],
  ['한국어', '국어'],
  ['ガラテヤ', 'ガラ'],
  ['إنجيل متى', 'إنجيل'],
  ['русский', 'СКИЙ'],
  ['Don’t be afraid', "don't"],
  ['anything', ''],
])('finds %s by the typed %s', (text, typed) =>
  expect(sanitizedMatch(text, removeAccents(typed))).not.toBeNull(),
)
