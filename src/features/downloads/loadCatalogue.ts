import { action } from '@/core/actions'
import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { loadBible, loadBooks } from '@/features/bible/bibleActions'
import { getBibleById, getBooksOfBible, getOrderedBooks } from '@/features/bible/bibleSelectors'
import type { RootState } from '@/store/rootState'
import { getBibleDownload } from '@/store/shared/selectors'

function findInCatalogue(state: RootState, bibleId: string) {
  const bible = getBibleById(state, bibleId)
  const books = getOrderedBooks(state, bibleId)
  return bible?.filesets && books.length > 0 ? { bible, books } : undefined
}

/** Downloads of one Bible that start together share one load. */
const loads = new Map<string, Promise<Outcome[]>>()

/** A Bible with its filesets and books, loaded unless the store has them. */
export const loadCatalogue =
  (bibleId: string): AppThunk<Promise<NonNullable<ReturnType<typeof findInCatalogue>>>> =>
  async (dispatch, getState) => {
    const known = findInCatalogue(getState(), bibleId)
    if (known) return known

    // Deferred, so that `loads` has it first: its first action starts other downloads, which look
    // there.
    const load =
      loads.get(bibleId) ??
      Promise.resolve()
        .then(() => Promise.all([dispatch(loadBible(bibleId)), dispatch(loadBooks(bibleId))]))
        .finally(() => loads.delete(bibleId))
    loads.set(bibleId, load)
    for (const outcome of await load) {
      if (!outcome.ok) throw Object.assign(new Error(), outcome.error)
    }
    const loaded = findInCatalogue(getState(), bibleId)
    if (!loaded) throw new Error(`The Bible "${bibleId}" has no content`)
    return loaded
  }

/** Creates the current user's record of a Bible, unless they have one or the catalogue lacks it. */
export const downloadUserBible =
  (bibleId: string): AppThunk =>
  (dispatch, getState) => {
    const found = findInCatalogue(getState(), bibleId)
    const books = getBooksOfBible(getState(), bibleId)
    if (!found || !books || getBibleDownload(getState(), bibleId)) return
    // The Bible's own list also has books without content, and the download would never be
    // complete.
    const summaries = found.books.map(({ bookId, name, testament, chapters }) => ({
      bookId,
      name,
      testament,
      chapters: chapters.map(({ id }) => id),
    }))
    dispatch(action('DOWNLOAD_BIBLE_USER', { bible: { ...found.bible, books: summaries }, books }))
  }
