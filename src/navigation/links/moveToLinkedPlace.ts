import { showNoContent } from '@/components/failures/showNoContent'
import type { ChapterPlace } from '@/core/records/bible'
import type { AppThunk } from '@/core/thunkUtils'
import { loadBooks } from '@/features/bible/bibleActions'
import { getBookById } from '@/features/bible/bibleSelectors'
import { setDetailBible, tryDetailBible } from '@/features/bible/locationActions'
import { hasChapter } from '@/features/bible/records/bookRecords'
import { moveReaderTo } from '@/features/player/navigation/readerNavigation'

/**
 * Moves the reader at once. If the Bible turns out to have no such chapter, the reader moves back, and a
 * dialog says so.
 */
export const moveToLinkedPlace =
  (place: ChapterPlace & { verse?: number }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isKnown = () =>
      hasChapter(getBookById(getState(), place.bibleId, place.bookId), place.chapter)
    if (isKnown()) return dispatch(moveReaderTo(place, setDetailBible))

    dispatch(moveReaderTo(place, tryDetailBible))
    const outcome = await dispatch(loadBooks(place.bibleId))
    const isMissing = outcome.ok ? !isKnown() : outcome.error.code === 404
    if (isMissing) showNoContent('thereIsNoContentAvailable')
  }
