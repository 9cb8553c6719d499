import { countItems, countResults } from './countTexts'
import { dictionaries } from './dictionaries'
import { activateDictionary } from './translate'
import type { LocaleKey } from './translationInfo'

it.each<[LocaleKey, string, string, string]>([
  ['en', '1 Result', '1,200 Results', '1 Item'],
  ['es', '1 resultado', '1,200 resultados', '1 item'],
  ['ro', '1 rezultat', '1,200 de rezultate', '1 element'],
  ['uk', 'Результатів: 1', 'Результатів: 1,200', 'Елементів: 1'],
  ['zh', '1个结果', '1,200个结果', '1项'],
])('%s counts "%s", "%s" and "%s"', async (locale, result, results, item) => {
  activateDictionary(locale, (await dictionaries[locale]?.())?.default)
  expect([countResults(1), countResults(1200), countItems(1)]).toEqual([result, results, item])
})
