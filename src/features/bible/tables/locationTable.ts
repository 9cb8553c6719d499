/*
 * Tracks two places: `user`, the user's own Bible and position, and `detail`, what the reader
 * shows. A tried place moves the reader at once but keeps the old one in `detail.fallback`, until
 * the books of the tried Bible confirm it or send the reader back. Default Bibles fill in `user`
 * and `detail` without replacing a Bible the user has chosen.
 */
import type { Failure } from '@/core/failure'
import type { BibleDefaults, BibleLocation } from '@/core/records/bible'
import { createReducer } from '@/core/reducerUtils'

import type { BiblesState } from '../biblesSlice'
import { hasChapter } from '../records/bookRecords'

/** Omitted, empty or 0 values stay unchanged. Links pass their numbers as strings. */
export interface LocationChange {
  bibleId?: string | null
  bookId?: string
  chapter?: number | string
  verse?: number | string
  /** Whether the player starts when the reader shows this place. */
  shouldPlay?: boolean
}

declare module '@/core/actions' {
  interface ActionPayloads {
    SET_BIBLE_LOCATION: LocationChange & { type: 'user' | 'detail' }
    TRY_BIBLE_LOCATION: LocationChange
    BIBLE_DEFAULTS_START: { shouldSetMyBible: boolean }
    /** `isReading`: the reader is open, and must not change its Bible in the middle of a chapter. */
    BIBLE_DEFAULTS_SUCCESS: { defaults: BibleDefaults; iso6391: string; isReading?: boolean }
    BIBLE_DEFAULTS_FAILED: { error: Failure }
  }
}

const MAX_RECENT_VERSIONS = 10

/**
 * A set keeps the first occurrence, so a repeated id moves to the front: "A" added to ["B", "A"]
 * gives ["A", "B"].
 */
const addRecentVersion = (id: string, recent: string[]) =>
  [...new Set([id, ...recent])].filter(Boolean).slice(0, MAX_RECENT_VERSIONS)

function move(location: BibleLocation, { bibleId, bookId, chapter, verse }: LocationChange) {
  if (bibleId) location.bibleId = bibleId
  if (bookId) location.bookId = bookId
  // "3" is stored as 3. Undefined and text that is no number give NaN, which changes nothing, as
  // does 0.
  if (Number(chapter)) location.chapter = Number(chapter)
  if (Number(verse)) location.verse = Number(verse)
}

function leaveUnconfirmedPlace(slice: BiblesState) {
  // Replaces the whole object, which also removes `fallback` itself.
  if (slice.detail.fallback) slice.detail = { ...slice.detail.fallback, shouldPlay: false }
}

function moveMyBible(slice: BiblesState, change: LocationChange) {
  move(slice.user, change)
  if (!change.bibleId) return

  // An explicit choice cancels a default that is still on its way.
  slice.user.isDefaultDue = false
  // Must come before the reader's Bible is set below. Otherwise the restored place would bring its
  // former Bible back.
  leaveUnconfirmedPlace(slice)
  slice.recentVersions = addRecentVersion(change.bibleId, slice.recentVersions)
  if (slice.detail.bibleId) slice.detail.bibleId = change.bibleId
}

function moveReader({ user, detail }: BiblesState, change: LocationChange) {
  move(detail, change)
  detail.shouldPlay = change.shouldPlay ?? false

  const { bibleId, bookId, chapter } = change
  // Naming a book settles the reader's place, so there is nothing left to return to.
  if (bookId) delete detail.fallback
  // The user's own position follows the reader while both are in the same Bible. The verse is not
  // passed on.
  if (bibleId === user.bibleId) move(user, { bookId, chapter })
}

export const locationTable = createReducer<BiblesState>({
  SET_BIBLE_LOCATION(slice, { type, ...change }) {
    if (type === 'user') moveMyBible(slice, change)
    else moveReader(slice, change)
  },
  TRY_BIBLE_LOCATION({ detail }, change) {
    const { bibleId, bookId, chapter, verse } = detail
    // Set before the move, and not overwritten by a second try: going from A to B and then to C
    // still falls back to A.
    detail.fallback ??= { bibleId, bookId, chapter, verse }
    move(detail, change)
  },
  BIBLE_BOOKS_SUCCESS(slice, { bibleId }) {
    const { fallback, ...place } = slice.detail
    if (!fallback || bibleId !== place.bibleId) return
    // Reads the books that this same action brings, so the table that stores them has to handle it
    // first.
    const book = slice.books[bibleId]?.byId[place.bookId]
    // `place` carries the reader's current `shouldPlay`, so confirming the place does not reset
    // it.
    if (hasChapter(book, place.chapter)) moveReader(slice, place)
    else leaveUnconfirmedPlace(slice)
  },
  BIBLE_BOOKS_FAILED(slice, { bibleId, error }) {
    // Other errors leave the place unconfirmed with its fallback intact, so a later load can still
    // decide.
    if (bibleId === slice.detail.bibleId && error.code === 404) leaveUnconfirmedPlace(slice)
  },
  BIBLE_DEFAULTS_START({ user }, { shouldSetMyBible }) {
    if (shouldSetMyBible) user.isDefaultDue = true
  },
  BIBLE_DEFAULTS_SUCCESS({ user, detail }, { defaults, isReading = false }) {
    // Read before it is cleared below, since the reader's Bible depends on it too.
    const { isDefaultDue } = user
    user.displayLanguageDefaultBible = defaults.audio
    if (!isDefaultDue && user.bibleId) return
    user.isDefaultDue = false
    user.bibleId = defaults.audio
    // A link that opened the app for the first time has already given the reader its Bible.
    if ((isDefaultDue && !isReading) || !detail.bibleId) detail.bibleId = defaults.audio
    // A fallback recorded before there was any Bible would otherwise return the reader to a place
    // without one.
    if (detail.fallback) detail.fallback.bibleId ??= defaults.audio
  },
})
