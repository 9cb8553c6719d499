import { getLocales } from 'expo-localization'

import type { DeviceLocale } from './types'

export const deviceLocale: DeviceLocale = {
  languages: () => getLocales().map(({ languageTag }) => languageTag),
  country: () => getLocales()[0].regionCode ?? undefined,
}
