import { isWeb } from '@/platform/os/os'

import { getLocale } from './translate'

/** Turkish and Azerbaijani tell "İ" from "I", Lithuanian has dots of its own, Greek drops accents. */
const LOCALES_WITH_RULES = ['az', 'el', 'lt', 'tr']

/**
 * Wanted by labels that have the style "uppercase": an iPhone applies it without regard to the
 * language, and Android by the rules of the phone's language instead of the app's.
 */
export function toCapitals(text: string) {
  const locale = getLocale()
  const hasRules = !isWeb && LOCALES_WITH_RULES.includes(locale)
  return hasRules ? text.toLocaleUpperCase(locale) : text
}
