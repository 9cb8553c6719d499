import { showNoContent } from '@/components/failures/showNoContent'
import type { ChapterPlace } from '@/core/records/bible'
import type { AppThunk } from '@/core/thunkUtils'
import { withTimeout } from '@/core/utils/withTimeout'
import { loadBooks } from '@/features/bible/bibleActions'
import { getBookById } from '@/features/bible/bibleSelectors'
import { hasChapter } from '@/features/bible/records/bookRecords'

const CHECK_TIMEOUT = 3000

export type Verdict = 'known' | 'unknown' | 'unconfirmed'

/**
 * Asks the platform whether a linked place exists, but keeps the user waiting only briefly. Tells them
 * if it doesn't, even when that turns out later.
 */
export const checkPlace =
  ({ bibleId, bookId, chapter }: ChapterPlace): AppThunk<Promise<Verdict>> =>
  async (dispatch, getState) => {
    const isKnown = () => hasChapter(getBookById(getState(), bibleId, bookId), chapter)
    if (isKnown()) return 'known'

    const checking = dispatch(loadBooks(bibleId)).then((outcome): Verdict => {
      if (isKnown()) return 'known'
      if (!outcome.ok && outcome.error.code !== 404) return 'unconfirmed'
      showNoContent('thereIsNoContentAvailable')
      return 'unknown'
    })
    return withTimeout(checking, CHECK_TIMEOUT).catch(() => 'unconfirmed')
  }
