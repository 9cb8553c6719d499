import { MyBibleSearchTypes, type TestamentTypes } from './appTypes'
import { Routes, type RouteName } from './routes'

/** Window widths at which the user's name on the Account tab gets more characters. */
export const screenSizes = { small: 361, medium: 414 }
export const nameBaseCharacterNumber = { small: 25, medium: 28, large: 30 }
/** Languages in which the guest card's "Sign up" is too long to keep its natural width. */
export const loginSignUpOverflowLanguages = { fi: 'fi' }
export const MAX_NUM_LINES_IN_TITLE = 2

/** How birthdays and decision dates are written, whatever the interface language. */
export const DATE_FORMAT = 'MM/dd/yyyy'

/** The translation key of each testament's label. */
export const testaments = {
  OT: 'oldTestament',
  NT: 'newTestament',
  AP: 'apocrypha',
} as const satisfies Record<TestamentTypes, string>

/** The filter chips of the Bible search, by their translation keys. */
export const SEARCH_MY_BYBLE_TYPES = {
  [MyBibleSearchTypes.ALL]: { value: null },
  [MyBibleSearchTypes.OT]: { value: MyBibleSearchTypes.OT },
  [MyBibleSearchTypes.NT]: { value: MyBibleSearchTypes.NT },
} as const

/** The screens without tabs on which the mini player shows, at the bottom edge. */
export const routesWithLowMiniPlayer: readonly RouteName[] = [
  Routes.DISCOVER_PLAYLIST_DETAILS,
  Routes.PLAYLIST_DETAILS,
  Routes.TEMPORARY_PLAYLIST,
  Routes.TEMPORARY_PLAN,
]

export const routesWithMiniPlayer: readonly RouteName[] = [
  Routes.DISCOVER,
  Routes.MY_BIBLE,
  Routes.MY_LIBRARY,
  Routes.ACCOUNT,
  ...routesWithLowMiniPlayer,
]

/** Fileset sizes that cover any testament. */
export const filesetGeneralSizeTypes: readonly string[] = ['C', 'P', 'S']

export const SIX_HOURS_IN_SECONDS = 6 * 60 * 60
/** The length of Psalm 119. */
export const MAX_CHAPTER_VERSES = 176
export const ANNOTATIONS_PER_PAGE = 15
/** Megabytes of free space wanted for each chapter that is to be downloaded. */
export const MIN_DOWNLOAD_TRESHOLD = 5
export const MAX_AUDIO_DOWNLOAD_CONCURRENT = 8

// Relative to the documents folder, whose path changes between installations.
export const BASE_DOWNLOADS_PATH = 'Tavora/downloads'
export const OLD_BASE_DOWNLOADS_PATH = `${BASE_DOWNLOADS_PATH}/audio`
export const JSON_FILES_PATH = 'Tavora/json'

export const ratingThresholds = { minLaunches: 10, minDistinctDays: 3 }
