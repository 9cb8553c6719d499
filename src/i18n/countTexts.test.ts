import { countDays, countHeading, countItems, countResults } from './countTexts'
import { dictionaries } from './dictionaries'
import { activateDictionary } from './translate'
import type { LocaleKey } from './translationInfo'

it.each<[LocaleKey, Record<number, string>]>([
  ['en', { 0: '0 Results', 1: '1 Result', 1200: '1,200 Results' }],
  ['ku', { 1: '1 Encam', 2: '2 Encaman' }],
  ['pl', { 1: '1 wynik', 2: '2 wyniki', 12: '12 wyników', 21: '21 wyników', 22: '22 wyniki' }],
  ['ro', { 1: '1 rezultat', 19: '19 rezultate', 20: '20 de rezultate', 119: '119 rezultate' }],
  ['ro', { 0: '0 rezultate', 100: '100 de rezultate' }],
  ['ru', { 1: '1 результат', 3: '3 результата', 11: '11 результатов', 21: '21 результат' }],
  ['uk', { 1: 'Результат: 1', 1200: 'Результатів: 1,200' }],
  ['zh', { 1: '1个结果', 2: '2个结果' }],
])('%s counts results: %j', async (locale, texts) => {
  activateDictionary(locale, (await dictionaries[locale]?.())?.default)
  for (const [number, text] of Object.entries(texts)) expect(countResults(+number)).toBe(text)
})

it.each<[LocaleKey, string, string, string, string]>([
  ['en', '1 Item', '1 Day', '7 Days', '1,800 Languages'],
  ['es', '1 item', '1 día', '7 días', '1,800 Idiomas'],
  ['pl', '1 element', '1 dzień', '7 dni', 'Języki: 1,800'],
  ['ro', '1 element', '1 zi', '7 zile', 'Limbi: 1,800'],
  ['ru', '1 элемент', '1 день', '7 дней', 'Языки: 1,800'],
])('%s counts items, days and languages', async (locale, ...texts) => {
  activateDictionary(locale, (await dictionaries[locale]?.())?.default)
  expect([countItems(1), countDays(1), countDays(7), countHeading('languages', 1800)]).toEqual(
    texts,
  )
})
