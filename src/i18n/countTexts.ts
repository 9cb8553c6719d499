import { toNumber } from './toNumber'
import { getLocale, translateText } from './translate'
import type { LocaleKey } from './translationInfo'

// The dictionaries have only plural texts, which would give "1 Results".

const isLowerCase = (word: string) => word === word.toLowerCase()

/** "1 Result", "1个结果". The singular comes from replacing the word for "results". */
export function countResults(number: number) {
  const text = translateText('numberResults', { number: toNumber(number) })
  if (number !== 1) return text
  const singular = translateText('result')
  // Romanian puts "de" before a plural.
  const plural = new RegExp(`(de )?${translateText('results')}`, 'i')
  return text.replace(plural, (found) => (isLowerCase(found) ? singular.toLowerCase() : singular))
}

/** Languages that are not listed use the same form for one and for many. */
const oneItem: Partial<Record<LocaleKey, string>> = {
  ar: '1 عنصر',
  az: '1 element',
  da: '1 emne',
  el: '1 Στοιχείο',
  en: '1 Item',
  'en-US': '1 Item',
  es: '1 item',
  'es-MX': '1 item',
  fi: '1 kohde',
  fr: '1 élément',
  'fr-CA': '1 élément',
  ha: 'Abu 1',
  he: 'פריט 1',
  it: '1 elemento',
  ku: '1 Babet',
  ml: '1 ഇനം',
  nl: '1 artikel',
  pl: '1 Przedmiot',
  pt: '1 item',
  'pt-BR': '1 item',
  ro: '1 element',
  ru: '1 элемент',
  te: '1 అంశం',
  ur: '1 آئٹم',
}

export const countItems = (number: number) =>
  (number === 1 && oneItem[getLocale()]) || translateText('numberItems', { number })
