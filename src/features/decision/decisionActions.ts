import { action } from '@/core/actions'
import { createThunk, type AppThunk } from '@/core/thunkUtils'
import { getMyBibleId } from '@/features/bible/bibleSelectors'

/** The app service's message for a Bible that has no text. */
const NO_TEXT = 'Bible text filesets not found'

const loadVerses = createThunk({
  onStart: (bibleId: string, { api }) => api.followJesusVerses(bibleId),
  actions: [
    (bibleId) => action('FOLLOW_JESUS_VERSES_START', { bibleId }),
    (verses, bibleId) => action('FOLLOW_JESUS_VERSES_SUCCESS', { bibleId, verses }),
    (error, bibleId) => action('FOLLOW_JESUS_VERSES_FAILED', { bibleId, error }),
  ],
})

/** Fetches the verses of the decision pages from My Bible or, if it has no text, the default one. */
export const getFollowJesusVerses = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const bibleId = getMyBibleId(getState())
  if (!bibleId) return

  const outcome = await dispatch(loadVerses(bibleId))
  if (outcome.ok || outcome.error.message !== NO_TEXT) return

  const { defaultTextBible } = getState().decision
  if (defaultTextBible && defaultTextBible !== bibleId) await dispatch(loadVerses(defaultTextBible))
}
