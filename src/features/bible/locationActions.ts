import { action } from '@/core/actions'

import type { LocationChange } from './tables/locationTable'

/** Moves the reader. My Bible's place follows while both are in the same Bible. */
export const setDetailBible = (location: LocationChange) =>
  action('SET_BIBLE_LOCATION', { ...location, type: 'detail' })

/** Moves the reader to a place that may not exist. It moves back if the Bible has no such place. */
export const tryDetailBible = (location: LocationChange) => action('TRY_BIBLE_LOCATION', location)

/** Changes My Bible or the place in it. If the Bible changes, the reader moves too. */
export const setUserBible = (location: LocationChange) =>
  action('SET_BIBLE_LOCATION', { ...location, type: 'user' })
