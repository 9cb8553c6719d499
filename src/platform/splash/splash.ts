import type { HideSplash } from './types'

/** The page's own markup is its splash screen, and the first drawing replaces it. */
export const hideSplash: HideSplash = () => undefined
