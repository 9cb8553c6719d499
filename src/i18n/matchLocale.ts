import { isLocaleKey, type LocaleKey } from './translationInfo'

// Android still reports these two languages by their withdrawn codes.
const CURRENT_CODES = new Map([
  ['iw', 'he'],
  ['in', 'id'],
])
const TRADITIONAL_CHINESE_REGIONS = ['TW', 'HK', 'MO']

function candidatesFor(tag: string) {
  const [code = '', ...subtags] = tag.split(/[-_]/)
  const language = CURRENT_CODES.get(code) ?? code
  const script = subtags.find((subtag) => subtag.length === 4)
  const region = subtags.find((subtag) => subtag.length === 2)?.toUpperCase() ?? ''

  if (language === 'zh') {
    const isTraditional = script ? script === 'Hant' : TRADITIONAL_CHINESE_REGIONS.includes(region)
    return [isTraditional ? 'zh_TW' : 'zh']
  }
  return [`${language}-${region}`, language]
}

/** The interface language for the first of the device's languages that has one, else English. */
export const matchLocale = (deviceLanguages: readonly string[]): LocaleKey =>
  deviceLanguages.flatMap(candidatesFor).find(isLocaleKey) ?? 'en'
