/*
 * Builds small predicates and combines them into a table by path, which `conform` consults for
 * stored values. A value that fails at its own path gives way to the initial one, whereas an entry
 * that fails under `*` leaves its list or map. Paths without a check pass.
 */
import { AudioSourceTypes } from '@/core/appTypes'
import { isRecord } from '@/core/utils/isRecord'
import { isSafeKey } from '@/core/utils/isSafeKey'
import { translationInfo } from '@/i18n/translationInfo'
import { MAX_SPEED, MIN_SPEED } from '@/store/shared/settingsSlice'

type Check = (value: unknown) => boolean

/**
 * Compares strictly: for the theme, `'1'` passes but the number 1 does not.
 */
const oneOf =
  (values: unknown[]): Check =>
  (value) =>
    values.includes(value)

/**
 * A missing field reaches its check as undefined, so it fails unless the check accepts that.
 * Additional fields are ignored.
 */
const having =
  (fields: Record<string, Check>): Check =>
  (value) =>
    isRecord(value) && Object.entries(fields).every(([key, check]) => check(value[key]))

/**
 * One bad value fails the whole map; an empty map passes.
 */
const mapOf =
  (check: Check): Check =>
  (value) =>
    isRecord(value) && Object.values(value).every(check)

/**
 * An empty list passes, but one bad item fails the whole list. To drop only the item, give it its
 * own `*` path.
 */
const listOf =
  (check: Check): Check =>
  (value) =>
    Array.isArray(value) && value.every(check)

const isNumber: Check = (value) => typeof value === 'number'
const isText: Check = (value) => typeof value === 'string'
const isId: Check = (value) => typeof value === 'string' && isSafeKey(value)
/** A field of earlier versions, which would otherwise stay with its records for good. */
const isRetired: Check = () => false
/**
 * A language that is no longer in `translationInfo` falls back to the initial one.
 */
const isLocale = oneOf(Object.keys(translationInfo))
const hasState = having({ state: isRecord })
/** Earlier versions loaded the user's playlists page by page, and may have stored only some. */
const hasAllPages: Check = (state) =>
  !(isRecord(state) && isRecord(state.meta)) ||
  !(Number(state.meta.lastPage) > Number(state.meta.currentPage))
const isPlanDay = having({ state: isRecord, playlist: having({ items: Array.isArray }) })
/**
 * A single unusable day removes the plan, because a plan with a gap would look complete.
 */
const isPlan = having({
  state: isRecord,
  playedTracks: Array.isArray,
  days: listOf(isPlanDay),
})
/**
 * Further fields of an item are not checked here.
 */
const isDownloadItem = having({
  type: oneOf(['book', 'chapter', 'copyright', 'verse']),
  bibleId: isId,
})
/**
 * Here `chapters` is a record, unlike the list in `bibles.books`. The path with two `*` makes
 * `conform` descend one level more, so a damaged download goes without its siblings.
 */
const isBibleDownload = having({
  meta: having({ books: listOf(isRecord) }),
  books: having({ byId: mapOf(having({ chapters: isRecord })) }),
})

/**
 * What the initial state cannot tell about a stored value, by its path. `*` stands for each entry
 * of a list or map.
 */
export const storedChecks: Record<string, Check> = {
  'audioDownloads.audioQueue.*': isDownloadItem,
  'bibles.bibles.byId.*': hasState,
  'bibles.books.*': having({
    state: isRecord,
    byId: mapOf(having({ chapters: listOf(having({ id: isNumber })) })),
  }),
  'bibles.detail.bibleId': isId,
  'bibles.detail.bookId': isId,
  'bibles.languageBibles.*': having({ state: isRecord, bibles: listOf(hasState) }),
  'bibles.recentVersions.*': isId,
  'bibles.user.bibleId': isId,
  'bibles.user.bookId': isId,
  'bookmarks.bookmarks': isRetired,
  'collections.collections.items.*': isRecord,
  'collections.collectionsByBibleId.*': Array.isArray,
  'collections.featuredCollections.items': listOf(isRecord),
  'collections.playlists.*': having({ state: isRecord, items: listOf(isRecord) }),
  'decision.verses.*': hasState,
  'downloads.bibles.*': isRecord,
  'downloads.bibles.*.*': isBibleDownload,
  'downloads.queue.*': isDownloadItem,
  'highlights.highlights': isRetired,
  'notes.notes': isRetired,
  'plans.FEATURED.plans.*': isPlan,
  'plans.USER.plans.*': isPlan,
  'plans.reminders.*': isText,
  'plans.remindersCopy.*': isText,
  // Without an id while the player is on no track.
  'player.currentTrack': (track) => isRecord(track) && (track.id === undefined || isText(track.id)),
  'player.mode': oneOf(Object.values(AudioSourceTypes)),
  'player.queue.*': having({ id: isText }),
  'playlists.USER.state': hasAllPages,
  'search.lastSearch': having({ searchText: isText }),
  'search.recentSearches.*': isText,
  'settings.audioSpeed': (speed) => Number(speed) >= MIN_SPEED && Number(speed) <= MAX_SPEED,
  'settings.displayLanguage6391': isLocale,
  'settings.theme': oneOf(['0', '1', '2']),
  'settings.userSetLanguage': isLocale,
}
