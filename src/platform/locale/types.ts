export interface DeviceLocale {
  /** The user's languages as tags ("pt-BR", "zh-Hant-HK"), the preferred one first. */
  languages: () => readonly string[]
  /** The two-letter code of the device's country. */
  country: () => string | undefined
}
