import type { InterfaceTextDictionary } from './translate'
import type { LocaleKey } from './translationInfo'

type DictionaryLoader = () => Promise<{ default: InterfaceTextDictionary }>

/**
 * A browser fetches a dictionary only when its language is chosen; phones have them all in the
 * bundle. English is built in.
 */
export const dictionaries: Partial<Record<LocaleKey, DictionaryLoader>> = {
  ar: () => import('./locales/ar.json'),
  az: () => import('./locales/az.json'),
  bn: () => import('./locales/bn.json'),
  da: () => import('./locales/da.json'),
  de: () => import('./locales/de.json'),
  el: () => import('./locales/el.json'),
  es: () => import('./locales/es.json'),
  'es-MX': () => import('./locales/es-MX.json'),
  fa: () => import('./locales/fa.json'),
  fi: () => import('./locales/fi.json'),
  fr: () => import('./locales/fr.json'),
  'fr-CA': () => import('./locales/fr-CA.json'),
  ha: () => import('./locales/ha.json'),
  he: () => import('./locales/he.json'),
  hi: () => import('./locales/hi.json'),
  id: () => import('./locales/id.json'),
  ig: () => import('./locales/ig.json'),
  it: () => import('./locales/it.json'),
  ja: () => import('./locales/ja.json'),
  jv: () => import('./locales/jv.json'),
  ko: () => import('./locales/ko.json'),
  ku: () => import('./locales/ku.json'),
  la: () => import('./locales/la.json'),
  lt: () => import('./locales/lt.json'),
  ml: () => import('./locales/ml.json'),
  ms: () => import('./locales/ms.json'),
  nl: () => import('./locales/nl.json'),
  pl: () => import('./locales/pl.json'),
  pt: () => import('./locales/pt.json'),
  'pt-BR': () => import('./locales/pt-BR.json'),
  ro: () => import('./locales/ro.json'),
  ru: () => import('./locales/ru.json'),
  sv: () => import('./locales/sv.json'),
  te: () => import('./locales/te.json'),
  th: () => import('./locales/th.json'),
  tr: () => import('./locales/tr.json'),
  uk: () => import('./locales/uk.json'),
  ur: () => import('./locales/ur.json'),
  vi: () => import('./locales/vi.json'),
  yo: () => import('./locales/yo.json'),
  zh: () => import('./locales/zh.json'),
  zh_TW: () => import('./locales/zh_TW.json'),
}
