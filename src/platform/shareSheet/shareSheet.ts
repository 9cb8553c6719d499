import type { OpenShareSheet } from './types'

/** Most browsers have no share sheet. */
export const openShareSheet = undefined as OpenShareSheet | undefined
