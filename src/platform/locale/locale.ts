import type { DeviceLocale } from './types'

const languages = () => (typeof navigator === 'undefined' ? [] : navigator.languages)

export const deviceLocale: DeviceLocale = {
  languages,
  // A browser has no country setting; the first language that names a region is used instead.
  country: () =>
    languages()
      .map((tag) => /-([A-Z]{2})(-|$)/.exec(tag)?.[1])
      .find(Boolean),
}
