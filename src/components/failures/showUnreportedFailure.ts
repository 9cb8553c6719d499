import { show } from '@/core/dialog'
import { type Failure, isTokenRefused, SIGNED_OUT } from '@/core/failure'
import { translateText } from '@/i18n/translate'
import { network } from '@/platform/network/network'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'

const showUnknownError = () =>
  show({ supportingText: translateText('anUnknownErrorOccurredPlease') })

async function explainMissingResponse() {
  const report = await network.fetch().catch(() => undefined)
  const isOffline = report?.isConnected === false || report?.isInternetReachable === false
  if (isOffline) showNoConnectionDialog()
  else showUnknownError()
}

/**
 * Tells of a failure that `service` has not shown: of a read, a missing record or the connection. Only
 * for what the user has asked for.
 */
export function showUnreportedFailure(error: Failure) {
  // A refused token has a dialog of its own, which leads to the sign-in.
  if (error.isShown || isTokenRefused(error) || error.message === SIGNED_OUT) return
  if (error.code === undefined) void explainMissingResponse()
  else showUnknownError()
}
