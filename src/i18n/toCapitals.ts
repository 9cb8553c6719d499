import { isWeb } from '@/platform/os/os'

import { getLocale } from './translate'

/** Turkish and Azerbaijani tell "İ" from "I", Lithuanian has dots of its own, Greek drops accents. */
const LOCALES_WITH_RULES = ['az', 'el', 'lt', 'tr']

/**
 * Use this for interface texts with `textTransform: 'uppercase'`. Alone, that style ignores the language on
 * iOS, and follows the phone's language instead of the app's on Android.
 */
export function toCapitals(text: string) {
  const locale = getLocale()
  const hasRules = !isWeb && LOCALES_WITH_RULES.includes(locale)
  return hasRules ? text.toLocaleUpperCase(locale) : text
}
