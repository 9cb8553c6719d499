import type { Failure } from '@/core/failure'
import type { BibleDefaults, BibleLocation } from '@/core/records/bible'
import { createReducer } from '@/core/reducerUtils'

import type { BiblesState } from '../biblesSlice'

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
    BIBLE_DEFAULTS_START: undefined
    BIBLE_DEFAULTS_SUCCESS: { defaults: BibleDefaults; shouldSetMyBible: boolean; iso6391: string }
    BIBLE_DEFAULTS_FAILED: { error: Failure }
  }
}

const MAX_RECENT_VERSIONS = 10

const addRecentVersion = (id: string, recent: string[]) =>
  [...new Set([id, ...recent])].filter(Boolean).slice(0, MAX_RECENT_VERSIONS)

function move(location: BibleLocation, { bibleId, bookId, chapter, verse }: LocationChange) {
  if (bibleId) location.bibleId = bibleId
  if (bookId) location.bookId = bookId
  if (Number(chapter)) location.chapter = Number(chapter)
  if (Number(verse)) location.verse = Number(verse)
}

function moveMyBible(slice: BiblesState, change: LocationChange) {
  move(slice.user, change)
  if (!change.bibleId) return

  const recentVersions = addRecentVersion(change.bibleId, slice.recentVersions)
  // All books are persisted as one string, which would otherwise grow with every Bible ever tried.
  for (const id of slice.recentVersions) if (!recentVersions.includes(id)) delete slice.books[id]
  slice.recentVersions = recentVersions
  if (slice.detail.bibleId) slice.detail.bibleId = change.bibleId
}

function moveReader({ user, detail }: BiblesState, change: LocationChange) {
  move(detail, change)
  detail.shouldPlay = change.shouldPlay ?? false

  const { bibleId, bookId, chapter } = change
  if (bibleId === user.bibleId) move(user, { bookId, chapter })
}

export const locationTable = createReducer<BiblesState>({
  SET_BIBLE_LOCATION(slice, { type, ...change }) {
    if (type === 'user') moveMyBible(slice, change)
    else moveReader(slice, change)
  },
  BIBLE_DEFAULTS_SUCCESS({ user, detail }, { defaults, shouldSetMyBible }) {
    user.displayLanguageDefaultBible = defaults.audio
    if (!shouldSetMyBible && user.bibleId) return
    user.bibleId = defaults.audio
    // A link that opened the app for the first time has already given the reader its Bible.
    if (shouldSetMyBible || !detail.bibleId) detail.bibleId = defaults.audio
  },
})
