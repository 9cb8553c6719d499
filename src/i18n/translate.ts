import english from './locales/en.json'
import type { LocaleKey } from './translationInfo'

export type TextKey = keyof typeof english
type TextValues = Record<string, string | number>

export type InterfaceTextDictionary = Partial<Record<TextKey, string>> & {
  date?: { formats: { default: string } }
}

const DEFAULT_DATE_PATTERN = '%m/%d/%Y'
const PLACEHOLDER = /\{\{(\w+)\}\}/g

let locale: LocaleKey = 'en'
let dictionary: InterfaceTextDictionary = english
const listeners = new Set<() => void>()

/** The text of a key in the interface language, or in English where that language lacks it. */
export function translateText(key: TextKey, values?: TextValues): string {
  // An empty string is a translation too: some languages leave a line out on purpose.
  const text = dictionary[key] ?? english[key]
  if (!values) return text
  return text.replace(PLACEHOLDER, (placeholder, name: string) =>
    String(values[name] ?? placeholder),
  )
}

export const isTextKey = (key: string): key is TextKey => Object.hasOwn(english, key)

export const getLocale = () => locale

export const hasEnglishTexts = () => dictionary === english

export function subscribeToLocale(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export const getDatePattern = () => dictionary.date?.formats.default ?? DEFAULT_DATE_PATTERN

/** For `setI18nConfig`, which also keeps the layout direction in sync. */
export function activateDictionary(key: LocaleKey, texts: InterfaceTextDictionary = english) {
  locale = key
  dictionary = texts
  listeners.forEach((listener) => listener())
}
