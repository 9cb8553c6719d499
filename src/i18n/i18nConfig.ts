import { RIGHT_TO_LEFT_MARK } from '@/core/utils/text'
import { setRTL } from '@/platform/direction/direction'
import { deviceLocale } from '@/platform/locale/locale'
import { setPageLanguage } from '@/platform/locale/setPageLanguage'

import { dictionaries } from './dictionaries'
import { matchLocale } from './matchLocale'
import {
  activateDictionary,
  getLocale,
  hasEnglishTexts,
  type InterfaceTextDictionary,
} from './translate'
import { isLocaleKey, type LocaleKey, translationInfo } from './translationInfo'

interface InterfaceLanguage {
  locale: LocaleKey
  /** The three-letter code that the web services use. */
  iso: string
  /** The English name without region or script: "Spanish" for "es-MX". */
  languageName: string
}

function chooseLocale(key: string | undefined): LocaleKey {
  if (!key) return matchLocale(deviceLocale.languages())
  return isLocaleKey(key) ? key : 'en'
}

/** If a text starts with a placeholder, a Latin name there would make all of it left to right. */
const keepRightToLeft = (texts: InterfaceTextDictionary) =>
  Object.fromEntries(
    Object.entries(texts).map(([key, text]) =>
      typeof text === 'string' && text.startsWith('{{')
        ? [key, RIGHT_TO_LEFT_MARK + text]
        : [key, text],
    ),
  ) as InterfaceTextDictionary

async function loadDictionary(locale: LocaleKey) {
  const load = dictionaries[locale]
  if (!load) return undefined
  const [texts, { supplementaryTexts }] = await Promise.all([
    load(),
    import('./supplementaryTexts'),
  ])
  const dictionary = { ...supplementaryTexts[locale], ...texts.default }
  return translationInfo[locale].isRTL ? keepRightToLeft(dictionary) : dictionary
}

/** Whether the interface is in English only because the language's own texts could not be fetched. */
export const areTextsMissing = () => dictionaries[getLocale()] !== undefined && hasEnglishTexts()

let latestSwitch = 0

/**
 * Switches the interface to the given language, or without one to the device's, and resolves to the
 * language then in use. The layout direction changes at the next launch.
 *
 * Browsers fetch the texts over the network. If that fails, the app still starts, in English; with
 * `mustLoad` this rejects instead, and the language stays as it was.
 */
export async function setI18nConfig(
  key?: string,
  { mustLoad = false } = {},
): Promise<InterfaceLanguage> {
  const thisSwitch = ++latestSwitch
  const chosen = chooseLocale(key)
  const dictionary = await loadDictionary(chosen).catch((error: unknown) => {
    if (mustLoad) throw error
    return undefined
  })

  // A slow dictionary must not undo a later choice.
  if (thisSwitch === latestSwitch) {
    activateDictionary(chosen, dictionary)
    setRTL(translationInfo[chosen].isRTL ?? false)
    setPageLanguage(chosen.replace('_', '-'))
  }

  const locale = getLocale()
  const { iso6392T, name } = translationInfo[locale]
  return { locale, iso: iso6392T, languageName: name.replace(/[ ,].*/, '') }
}
