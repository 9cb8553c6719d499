import type { HideSplash } from './types'

/** The page's own markup is its splash screen, and the first render replaces it. */
export const hideSplash: HideSplash = () => undefined
