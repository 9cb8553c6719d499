import type { Failure } from '@/core/failure'
import {
  createState,
  failLoad,
  finishLoad,
  generateRetryTime,
  startLoad,
  type LoadState,
} from '@/core/loadState'
import type { Bible, WireBible, WireBook } from '@/core/records/bible'
import type { WireCopyright } from '@/core/records/copyright'
import { createReducer } from '@/core/reducerUtils'

import type { BiblesState } from '../biblesSlice'
import {
  initialBibleState,
  initialCopyrightsState,
  mergeBibles,
  placeholderBible,
} from '../records/bibleRecords'
import { initialBooksState } from '../records/bookRecords'

/**
 * Adds these actions to the shared payload map by declaration merging. Where `isComplete` can be
 * sent, leaving it out means complete.
 */
declare module '@/core/actions' {
  interface ActionPayloads {
    BIBLES_START: undefined
    BIBLES_SUCCESS: { bibles: WireBible[] }
    BIBLES_FAILED: { error: Failure }
    /** A Bible was chosen from a list that the store does not keep. */
    BIBLE_LISTED: { bible: WireBible }
    BIBLES_DROPPED: { ids: string[]; languageCodes: string[] }
    BIBLE_START: { id: string }
    BIBLE_SUCCESS: { id: string; bible: WireBible & { isComplete?: boolean } }
    BIBLE_FAILED: { id: string; error: Failure }
    BIBLE_COPYRIGHT_START: { id: string }
    BIBLE_COPYRIGHT_SUCCESS: { id: string; copyrights: WireCopyright[] }
    BIBLE_COPYRIGHT_FAILED: { id: string; error: Failure }
    BIBLE_DOWNLOADABLE_START: { bibleId: string }
    BIBLE_DOWNLOADABLE_SUCCESS: { bibleId: string; downloadable: boolean }
    BIBLE_DOWNLOADABLE_FAILED: { bibleId: string; error: Failure }
    BIBLE_BOOKS_START: { bibleId: string }
    BIBLE_BOOKS_SUCCESS: { bibleId: string; books: WireBook[]; isComplete?: boolean }
    BIBLE_BOOKS_FAILED: { bibleId: string; error: Failure }
    // In these three, `id` is a language code.
    LANGUAGE_BIBLES_START: { id: string }
    LANGUAGE_BIBLES_SUCCESS: { id: string; bibles: WireBible[] }
    LANGUAGE_BIBLES_FAILED: { id: string; error: Failure }
  }
}

/**
 * In milliseconds.
 */
const INCOMPLETE_RETRY_DURATION = 60_000
/** Besides those of the Bibles in use, the books of this many others are kept: the last loaded. */
const KEPT_BOOKS = 4

// A success recreates its entry if needed: a new catalogue list or a cache reset may have dropped
// it during the request, and the response is still needed.
const bibleOf = ({ bibles }: BiblesState, id: string) => (bibles.byId[id] ??= placeholderBible(id))

const copyrightOf = (slice: BiblesState, id: string): NonNullable<Bible['copyright']> =>
  (bibleOf(slice, id).copyright ??= createState())

const booksOf = ({ books }: BiblesState, bibleId: string) =>
  (books[bibleId] ??= createState(initialBooksState()))

const languageOf = ({ languageBibles }: BiblesState, code: string) =>
  (languageBibles[code] ??= createState({ bibles: [] }))

/**
 * A response in which a book or fileset was unusable is shown, but loaded again after a minute and
 * at the next launch.
 */
function finishCatalogueLoad(state: LoadState, isComplete: boolean) {
  // Has to come first, so that the expiry and retry time set below are the ones that remain.
  finishLoad(state)
  if (isComplete) return
  state.cacheUntil = Date.now()
  state.retryTime = generateRetryTime(INCOMPLETE_RETRY_DURATION)
}

/** Books are persisted, and would otherwise grow with every Bible that is opened. */
function dropOldBooks({ books, user, detail }: BiblesState, loadedId: string) {
  // The reader's fallback counts as in use, since the reader may return to it. Ids that are
  // undefined match no key and do no harm.
  const inUse = [loadedId, user.bibleId, detail.bibleId, detail.fallback?.bibleId]
  const others = Object.entries(books).filter(([id]) => !inUse.includes(id))
  // Latest expiry first, so the slice below starts at the oldest. With six other Bibles, the two
  // with the earliest `cacheUntil` lose their books.
  others.sort(([, a], [, b]) => b.state.cacheUntil - a.state.cacheUntil)
  for (const [id] of others.slice(KEPT_BOOKS)) delete books[id]
}

/**
 * Does nothing for a missing entry: a failure that arrives after the entry was dropped must not
 * bring it back.
 */
function failEntry(entry: { state: LoadState } | undefined, error: Failure) {
  if (entry) failLoad(entry.state, error)
}

export const catalogueTable = createReducer<BiblesState>({
  BIBLES_START: ({ bibles }) => startLoad(bibles.state),
  BIBLES_SUCCESS(slice, { bibles }) {
    // This replaces `slice.bibles`, so the load is finished on the new object. A reference to
    // `state` taken before this line would point at the old one.
    slice.bibles = mergeBibles(bibles, slice.bibles.byId)
    finishLoad(slice.bibles.state)
  },
  BIBLES_FAILED: ({ bibles }, { error }) => failLoad(bibles.state, error),

  BIBLES_DROPPED({ bibles, languageBibles }, { ids, languageCodes }) {
    for (const id of ids) delete bibles.byId[id]
    for (const code of languageCodes) delete languageBibles[code]
  },
  BIBLE_LISTED({ bibles }, { bible }) {
    bibles.byId[bible.abbr] = initialBibleState(bible)
  },
  BIBLE_START: (slice, { id }) => startLoad(bibleOf(slice, id).state),
  BIBLE_SUCCESS({ bibles }, { id, bible: { isComplete = true, ...bible } }) {
    // Built and marked as loaded before it enters the store, so the entry is swapped in one step.
    const loaded = initialBibleState(bible)
    finishCatalogueLoad(loaded.state, isComplete)
    // Both are loaded by requests of their own, so this response does not replace them.
    const { copyright, downloadable } = bibles.byId[id] ?? {}
    // The two kept fields come after the spread so that they win over those of `loaded`. Both are
    // undefined if the Bible was not stored.
    bibles.byId[id] = { ...loaded, copyright, downloadable }
  },
  BIBLE_FAILED: ({ bibles }, { id, error }) => failEntry(bibles.byId[id], error),

  BIBLE_COPYRIGHT_START: (slice, { id }) => startLoad(copyrightOf(slice, id).state),
  BIBLE_COPYRIGHT_SUCCESS(slice, { id, copyrights }) {
    const copyright = copyrightOf(slice, id)
    finishLoad(copyright.state)
    copyright.copyrights = initialCopyrightsState(copyrights)
  },
  BIBLE_COPYRIGHT_FAILED(slice, { id, error }) {
    if (slice.bibles.byId[id]) failLoad(copyrightOf(slice, id).state, error)
  },

  // Unlike the other starts, this one ignores an unknown Bible and creates no placeholder. The
  // success handler does the same.
  BIBLE_DOWNLOADABLE_START({ bibles }, { bibleId }) {
    const bible = bibles.byId[bibleId]
    if (bible) startLoad((bible.downloadable ??= createState()).state)
  },
  BIBLE_DOWNLOADABLE_SUCCESS({ bibles }, { bibleId, downloadable }) {
    const bible = bibles.byId[bibleId]
    if (!bible) return
    bible.downloadable = createState({ isDownloadable: downloadable })
    finishLoad(bible.downloadable.state)
  },
  BIBLE_DOWNLOADABLE_FAILED: ({ bibles }, { bibleId, error }) =>
    failEntry(bibles.byId[bibleId]?.downloadable, error),

  BIBLE_BOOKS_START: (slice, { bibleId }) => startLoad(booksOf(slice, bibleId).state),
  BIBLE_BOOKS_SUCCESS(slice, { bibleId, books, isComplete = true }) {
    const stored = booksOf(slice, bibleId)
    finishCatalogueLoad(stored.state, isComplete)
    // An incomplete response may not shrink the list: with 66 books stored, an incomplete 60 is
    // ignored but a complete 60 replaces them. An incomplete response of 66 or more is stored.
    const wouldLoseBooks = !isComplete && books.length < Object.keys(stored.byId).length
    if (!wouldLoseBooks) Object.assign(stored, initialBooksState(books))
    // Runs even if the books were not replaced. The Bible just loaded is exempt from the clean-up.
    dropOldBooks(slice, bibleId)
  },
  BIBLE_BOOKS_FAILED: ({ books }, { bibleId, error }) => failEntry(books[bibleId], error),

  LANGUAGE_BIBLES_START: (slice, { id }) => startLoad(languageOf(slice, id).state),
  LANGUAGE_BIBLES_SUCCESS(slice, { id, bibles }) {
    const language = languageOf(slice, id)
    finishLoad(language.state)
    // The list holds its own records and does not add them to `bibles.byId`, so a later change to
    // an entry there does not show here.
    language.bibles = bibles.map(initialBibleState)
  },
  LANGUAGE_BIBLES_FAILED: ({ languageBibles }, { id, error }) =>
    failEntry(languageBibles[id], error),
})
