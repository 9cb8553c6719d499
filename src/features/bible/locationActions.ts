import { action } from '@/core/actions'

import type { LocationChange } from './tables/locationTable'

/** Moves the reader. My Bible's place follows while both are in the same Bible. */
export const setDetailBible = (location: LocationChange) =>
  action('SET_BIBLE_LOCATION', { ...location, type: 'detail' })

/** Moves the reader to a place that may not exist. It goes back unless the Bible's books confirm it. */
export const tryDetailBible = (location: LocationChange) => action('TRY_BIBLE_LOCATION', location)

/** Moves My Bible. The reader follows it to another version. */
export const setUserBible = (location: LocationChange) =>
  action('SET_BIBLE_LOCATION', { ...location, type: 'user' })
