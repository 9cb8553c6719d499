import type { WireBible } from '@/core/records/bible'

interface LocaleInfo {
  /** The language's name in English. */
  name: string
  /** The language's name in itself. */
  autonym: string
  /** The code by which the web services and the Bible catalogue know the language. */
  iso6392T: string
  isRTL?: boolean
  jesusFilmId?: number
}

const locales = {
  ar: {
    name: 'Arabic Standard',
    autonym: 'العربية',
    iso6392T: 'arb',
    isRTL: true,
    jesusFilmId: 22658,
  },
  az: { name: 'Azerbaijani, North', autonym: 'AZƏRBAYCAN', iso6392T: 'aze', jesusFilmId: 689 },
  bn: { name: 'Bengali', autonym: 'বাঙালি', iso6392T: 'ben', jesusFilmId: 139082 },
  da: { name: 'Danish', autonym: 'Danske', iso6392T: 'dan', jesusFilmId: 4454 },
  de: { name: 'German', autonym: 'Deutsch', iso6392T: 'deu', jesusFilmId: 1106 },
  el: { name: 'Greek', autonym: 'Ελληνικά', iso6392T: 'ell', jesusFilmId: 483 },
  en: { name: 'English', autonym: 'English', iso6392T: 'eng', jesusFilmId: 529 },
  'en-US': { name: 'English', autonym: 'English', iso6392T: 'eng', jesusFilmId: 529 },
  es: { name: 'Spanish', autonym: 'Español', iso6392T: 'spa', jesusFilmId: 21046 },
  'es-MX': {
    name: 'Spanish, Mexico',
    autonym: 'Español, Mexico',
    iso6392T: 'spa',
    jesusFilmId: 21028,
  },
  fa: { name: 'Persian', autonym: 'فارسی', iso6392T: 'fas', isRTL: true, jesusFilmId: 6788 },
  fi: { name: 'Finnish', autonym: 'Suomalainen', iso6392T: 'fin' },
  fr: { name: 'French', autonym: 'Français', iso6392T: 'fra', jesusFilmId: 496 },
  'fr-CA': {
    name: 'French, Canada',
    autonym: 'Français, Canada',
    iso6392T: 'fra',
    jesusFilmId: 496,
  },
  ha: { name: 'Hausa', autonym: 'Hausa', iso6392T: 'hau', jesusFilmId: 1341 },
  he: { name: 'Hebrew', autonym: 'עברית', iso6392T: 'heb', isRTL: true, jesusFilmId: 6930 },
  hi: { name: 'Hindi', autonym: 'हिन्दी', iso6392T: 'hin', jesusFilmId: 6464 },
  id: { name: 'Indonesian', autonym: 'Indonesian', iso6392T: 'ind', jesusFilmId: 184566 },
  ig: { name: 'Igbo', autonym: 'Igbo', iso6392T: 'ibo', jesusFilmId: 9774 },
  it: { name: 'Italian', autonym: 'Italiano', iso6392T: 'ita', jesusFilmId: 4415 },
  ja: { name: 'Japanese', autonym: '日本語', iso6392T: 'jpn', jesusFilmId: 7083 },
  jv: { name: 'Javanese', autonym: 'Jawa', iso6392T: 'jav', jesusFilmId: 13195 },
  ko: { name: 'Korean', autonym: '한국어', iso6392T: 'kor', jesusFilmId: 3804 },
  ku: { name: 'Kurdish Kurmanji', autonym: 'Kurmancî', iso6392T: 'kmr', jesusFilmId: 139114 },
  la: { name: 'Latin', autonym: 'Latin', iso6392T: 'lat', jesusFilmId: 529 },
  lt: { name: 'Lithuanian', autonym: 'lietuvių', iso6392T: 'lit', jesusFilmId: 7698 },
  ml: { name: 'Malayalam', autonym: 'മലയാളം', iso6392T: 'mal', jesusFilmId: 19985 },
  ms: { name: 'Malay', autonym: 'Melayu', iso6392T: 'zlm', jesusFilmId: 1927 },
  nl: { name: 'Dutch', autonym: 'Nederlands', iso6392T: 'nld', jesusFilmId: 1269 },
  pl: { name: 'Polish', autonym: 'Polski', iso6392T: 'pol', jesusFilmId: 529 },
  pt: { name: 'Portuguese', autonym: 'Português', iso6392T: 'por', jesusFilmId: 21064 },
  'pt-BR': {
    name: 'Portuguese, Brazil',
    autonym: 'Português, Brasil',
    iso6392T: 'por',
    jesusFilmId: 584,
  },
  ro: { name: 'Romanian', autonym: 'Română', iso6392T: 'ron', jesusFilmId: 5546 },
  ru: { name: 'Russian', autonym: 'русский', iso6392T: 'rus', jesusFilmId: 3934 },
  sv: { name: 'Swedish', autonym: 'Svenska', iso6392T: 'swe', jesusFilmId: 4823 },
  te: { name: 'Telugu', autonym: 'తెలుగు', iso6392T: 'tel', jesusFilmId: 5848 },
  th: { name: 'Thai', autonym: 'ไทย', iso6392T: 'tha', jesusFilmId: 13169 },
  tr: { name: 'Turkish', autonym: 'Türkçe', iso6392T: 'tur', jesusFilmId: 1942 },
  uk: { name: 'Ukrainian', autonym: 'Українська', iso6392T: 'ukr', jesusFilmId: 529 },
  ur: { name: 'Urdu', autonym: 'اردو', iso6392T: 'urd', isRTL: true, jesusFilmId: 407 },
  vi: { name: 'Vietnamese', autonym: 'Tiếng Việt', iso6392T: 'vie', jesusFilmId: 3887 },
  yo: { name: 'Yoruba', autonym: 'Yoruba', iso6392T: 'yor', jesusFilmId: 1308 },
  zh: { name: 'Chinese, Simplified', autonym: '中文', iso6392T: 'cmn', jesusFilmId: 20615 },
  zh_TW: { name: 'Chinese, Traditional', autonym: '繁體中文', iso6392T: 'yue', jesusFilmId: 20615 },
} satisfies Record<string, LocaleInfo>

export type LocaleKey = keyof typeof locales

export const translationInfo: Readonly<Record<LocaleKey, LocaleInfo>> = locales

export const isLocaleKey = (key: string): key is LocaleKey => Object.hasOwn(locales, key)

export const localeKeys = Object.keys(locales).filter(isLocaleKey)

/**
 * Whether a Bible is written right to left. The platform's lists of Bibles don't say so, and until the Bible
 * has been loaded by itself, its language has to tell.
 */
export const getBibleRTL = (bible: Pick<WireBible, 'iso' | 'alphabet'> | undefined) =>
  bible?.alphabet
    ? bible.alphabet.direction === 'rtl'
    : Object.values(translationInfo).some((info) => info.iso6392T === bible?.iso && info.isRTL)
