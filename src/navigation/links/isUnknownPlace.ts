import type { AppThunk } from '@/core/thunkUtils'
import { withTimeout } from '@/core/utils/withTimeout'
import { loadBooks } from '@/features/bible/bibleActions'
import { getBookById } from '@/features/bible/bibleSelectors'
import { getIsConnected } from '@/store/shared/selectors'

const CHECK_TIMEOUT = 3000

/** Whether the platform denies the Bible or book. Without its response, a link is trusted. */
export const isUnknownPlace =
  ({ bibleId, bookId }: { bibleId: string; bookId: string }): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const isKnown = () => getBookById(getState(), bibleId, bookId) !== undefined
    if (isKnown() || !getIsConnected(getState())) return false
    return withTimeout(dispatch(loadBooks(bibleId)), CHECK_TIMEOUT).then(
      (outcome) => (outcome.ok ? !isKnown() : outcome.error.code === 404),
      () => false,
    )
  }
