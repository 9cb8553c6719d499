import { AudioSourceTypes } from '@/core/appTypes'
import { isRecord } from '@/core/utils/isRecord'
import { isSafeKey } from '@/core/utils/isSafeKey'
import { translationInfo } from '@/i18n/translationInfo'

type Check = (value: unknown) => boolean

const oneOf =
  (values: unknown[]): Check =>
  (value) =>
    values.includes(value)

const having =
  (fields: Record<string, Check>): Check =>
  (value) =>
    isRecord(value) && Object.entries(fields).every(([key, check]) => check(value[key]))

const mapOf =
  (check: Check): Check =>
  (value) =>
    isRecord(value) && Object.values(value).every(check)

const isText: Check = (value) => typeof value === 'string'
const isId: Check = (value) => typeof value === 'string' && isSafeKey(value)
const isLocale = oneOf(Object.keys(translationInfo))
const hasState = having({ state: isRecord })
const isPlanDay = having({ state: isRecord, playlist: having({ items: Array.isArray }) })
const isPlan = having({
  state: isRecord,
  playedTracks: Array.isArray,
  days: (days) => Array.isArray(days) && days.every(isPlanDay),
})

/**
 * What the initial state cannot tell about a stored value, by its path. `*` stands for each entry
 * of a list or map.
 */
export const storedChecks: Record<string, Check> = {
  'bibles.bibles.byId.*': hasState,
  'bibles.books.*': having({ state: isRecord, byId: mapOf(having({ chapters: Array.isArray })) }),
  'bibles.detail.bibleId': isId,
  'bibles.detail.bookId': isId,
  'bibles.languageBibles.*': having({ state: isRecord, bibles: Array.isArray }),
  'bibles.recentVersions.*': isId,
  'bibles.user.bibleId': isId,
  'bibles.user.bookId': isId,
  'bookmarks.bookmarks.*': hasState,
  'decision.verses.*': hasState,
  'downloads.bibles.*': isRecord,
  'highlights.highlights.*': hasState,
  'notes.notes.*': hasState,
  'plans.FEATURED.plans.*': isPlan,
  'plans.USER.plans.*': isPlan,
  'plans.reminders.*': isText,
  'plans.remindersCopy.*': isText,
  'player.mode': oneOf(Object.values(AudioSourceTypes)),
  'search.recentSearches.*': isText,
  'settings.displayLanguage6391': isLocale,
  'settings.theme': oneOf(['0', '1', '2']),
  'settings.userSetLanguage': isLocale,
}
