import type { OpenShareSheet } from './types'

/** In browsers the app shows a sheet of its own, which works in all of them. */
export const openShareSheet = undefined as OpenShareSheet | undefined
