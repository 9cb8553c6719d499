export interface Device {
  appVersion: string
  isTablet: boolean
  /** On iOS, a string such as "iPhone9,3". */
  modelId?: string
  /** On Android, the system's API level. */
  apiLevel?: number
  /** Stable across launches of this installation. */
  getUniqueId: () => Promise<string>
  /** The app's name and version, then the system's own user agent. A browser only sends its own. */
  getUserAgent: () => Promise<string | undefined>
}
