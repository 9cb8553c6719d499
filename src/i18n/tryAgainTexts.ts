import type { LocaleKey } from './translationInfo'

/** These dictionaries come without `tryAgain`, which every failed load shows. */
export const tryAgainTexts: Partial<Record<LocaleKey, string>> = {
  es: 'Reintentar',
  'es-MX': 'Reintentar',
  fa: 'تلاش دوباره',
  fi: 'Yritä uudelleen',
  fr: 'Réessayer',
  'fr-CA': 'Réessayer',
  ha: 'Sake gwadawa',
  he: 'נסו שוב',
  hi: 'फिर से कोशिश करें',
  id: 'Coba lagi',
  ig: 'Nwaa ọzọ',
  it: 'Riprova',
  ja: '再試行',
}
