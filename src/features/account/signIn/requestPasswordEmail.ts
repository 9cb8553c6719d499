/*
 * Dispatches forgotPassword and tells apart three outcomes: sent, unknown address, and other
 * failures, which go to showUnreportedFailure.
 */
import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { show } from '@/core/dialog'
import type { AppThunk } from '@/core/thunkUtils'
import { forgotPassword } from '@/features/session/userActions'
import { translateText } from '@/i18n/translate'

/**
 * Compared with the failure's message word for word, so with any other wording an unknown address
 * counts as a general failure.
 */
const NO_SUCH_USER = 'No user for the provided param could be found'

/** Requests the password-reset e-mail and shows the user the outcome. */
export const requestPasswordEmail =
  (address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const outcome = await dispatch(forgotPassword(address))
    if (outcome.ok) {
      show({ supportingText: translateText('anEmailHasBeenSent', { address }) })
    } else if (outcome.error.message === NO_SUCH_USER) {
      show({ supportingText: translateText('emailNotFound') })
    } else {
      showUnreportedFailure(outcome.error)
    }
  }
