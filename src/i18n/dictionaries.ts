import type { InterfaceTextDictionary } from './translate'
import type { LocaleKey } from './translationInfo'

type DictionaryLoader = () => Promise<{ default: InterfaceTextDictionary }>

/**
 * One entry for each file in `locales/`, in the form `de: () => import('./locales/de.json')`, so
 * that a dictionary is fetched only when its language is chosen. English is built in, and is what a
 * language without an entry shows. Its 500 keys are what the translations are made from: add none.
 */
export const dictionaries: Partial<Record<LocaleKey, DictionaryLoader>> = {}
