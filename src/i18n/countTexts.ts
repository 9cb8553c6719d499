import { toNumber } from './toNumber'
import { getLocale, translateText } from './translate'
import type { LocaleKey } from './translationInfo'

// The dictionaries have one text for all counts, which would give "1 Results" in English and the
// wrong plural in languages that have two. Hermes has no `Intl.PluralRules`.

type Counted = 'numberResults' | 'numberItems' | 'numberDays'

/** Languages that are in neither table use the same form for one and for many. */
const singulars: Partial<Record<LocaleKey, Partial<Record<Counted, string>>>> = {
  ar: { numberResults: '1 نتيجة', numberItems: '1 عنصر' },
  az: { numberResults: '1 nəticə', numberItems: '1 element' },
  da: { numberResults: '1 resultat', numberItems: '1 emne' },
  de: { numberResults: '1 Ergebnis', numberItems: '1 Artikel' },
  el: { numberResults: '1 Αποτέλεσμα', numberItems: '1 Στοιχείο' },
  en: { numberResults: '1 Result', numberItems: '1 Item' },
  'en-US': { numberResults: '1 Result', numberItems: '1 Item' },
  es: { numberResults: '1 resultado', numberItems: '1 item' },
  'es-MX': { numberResults: '1 resultado', numberItems: '1 item' },
  fi: { numberResults: '1 tulos', numberItems: '1 kohde' },
  fr: { numberResults: '1 résultat', numberItems: '1 élément' },
  'fr-CA': { numberResults: '1 résultat', numberItems: '1 élément' },
  ha: { numberResults: 'Sakamako 1', numberItems: 'Abu 1' },
  he: { numberResults: 'תוצאה 1', numberItems: 'פריט 1' },
  it: { numberResults: '1 risultato', numberItems: '1 elemento' },
  ku: { numberResults: '1 Encam', numberItems: '1 Babet' },
  lt: { numberResults: '1 rezultatas', numberItems: '1 elementas' },
  ml: { numberResults: '1 ഫലം', numberItems: '1 ഇനം' },
  nl: { numberResults: '1 resultaat', numberItems: '1 artikel' },
  pt: { numberResults: '1 resultado', numberItems: '1 item' },
  'pt-BR': { numberResults: '1 resultado', numberItems: '1 item' },
  ro: { numberResults: '1 rezultat', numberItems: '1 element' },
  te: { numberResults: '1 ఫలితం', numberItems: '1 అంశం' },
  uk: { numberResults: 'Результат: 1', numberItems: 'Елемент: 1' },
  ur: { numberResults: '1 نتیجہ', numberItems: '1 آئٹم' },
}

/** The nouns after 1, 2 and 5. */
const slavicNouns: Partial<Record<LocaleKey, Record<Counted, [string, string, string]>>> = {
  pl: {
    numberResults: ['wynik', 'wyniki', 'wyników'],
    numberItems: ['element', 'elementy', 'elementów'],
    numberDays: ['dzień', 'dni', 'dni'],
  },
  ru: {
    numberResults: ['результат', 'результата', 'результатов'],
    numberItems: ['элемент', 'элемента', 'элементов'],
    numberDays: ['день', 'дня', 'дней'],
  },
}

const isBetween = (first: number, number: number, last: number) => first <= number && number <= last

function chooseSlavicNoun([one, few, many]: [string, string, string], number: number) {
  if (number === 1) return one
  if (isBetween(11, number % 100, 14)) return many
  // Russian counts 21 like 1.
  if (number % 10 === 1 && getLocale() === 'ru') return one
  return isBetween(2, number % 10, 4) ? few : many
}

function translateCount(key: Counted, number: number) {
  const locale = getLocale()
  const nouns = slavicNouns[locale]?.[key]
  if (nouns) return `${toNumber(number)} ${chooseSlavicNoun(nouns, number)}`

  const singular = number === 1 && singulars[locale]?.[key]
  if (singular) return singular

  const text = translateText(key, { number: toNumber(number) })
  // Romanian says "20 de zile", but "19 zile" and "119 zile".
  const lacksDe = locale === 'ro' && (number === 0 || isBetween(1, number % 100, 19))
  return lacksDe ? text.replace(' de ', ' ') : text
}

/** "1 Result", "1个结果". */
export const countResults = (number: number) => translateCount('numberResults', number)
export const countItems = (number: number) => translateCount('numberItems', number)
export const countDays = (number: number) =>
  number === 1 ? translateText('numberDay', { number }) : translateCount('numberDays', number)

/** In these a noun after a number takes another form than the one that stands alone. */
const languagesWithCountLast: LocaleKey[] = ['ar', 'lt', 'pl', 'ro', 'ru', 'uk']

/** A heading with a count: "1,800 Languages", "Языки: 1,800". */
export function countHeading(heading: 'languages' | 'countries', number: number) {
  const text = translateText(heading)
  return languagesWithCountLast.includes(getLocale())
    ? `${text}: ${toNumber(number)}`
    : `${toNumber(number)} ${text}`
}
