import { show } from '@/core/dialog'
import { type Failure, isTokenRefused, SIGNED_OUT } from '@/core/failure'
import { translateText } from '@/i18n/translate'

/**
 * Tells of a failure that `service` has not shown: of a read, a missing record or the connection. Only
 * for what the user has asked for.
 */
export function showUnreportedFailure(error: Failure) {
  // A refused token has a dialog of its own, which leads to the sign-in.
  if (error.isShown || isTokenRefused(error) || error.message === SIGNED_OUT) return
  show({ supportingText: translateText('anUnknownErrorOccurredPlease') })
}
