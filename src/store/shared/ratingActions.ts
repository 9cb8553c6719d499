import { action } from '@/core/actions'
import { toFailure } from '@/core/failure'
import type { AppThunk } from '@/core/thunkUtils'
import { storeReview } from '@/platform/storeReview/storeReview'

/** Sends the text of a dislike to chat support, and resolves to whether it has arrived. */
export const sendReview =
  (text: string): AppThunk<Promise<boolean>> =>
  async (dispatch, _getState, api) => {
    try {
      await api.sendReviewMessage(text)
      dispatch(action('SEND_REVIEW_SUCCESS'))
      return true
    } catch (error) {
      dispatch(action('SEND_REVIEW_FAILED', { error: toFailure(error) }))
      return false
    }
  }

export const rateApp = (): AppThunk<Promise<void>> => async (dispatch) => {
  if (await storeReview.open()) dispatch(action('HANDLE_APP_RATED'))
}
