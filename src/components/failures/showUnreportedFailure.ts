import { show } from '@/core/dialog'
import { type Failure, isTokenRefused, SIGNED_OUT } from '@/core/failure'
import { translateText } from '@/i18n/translate'
import { network } from '@/platform/network/network'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'

const showUnknownError = (title?: string) =>
  show({ title, supportingText: translateText('anUnknownErrorOccurredPlease') })

async function explainMissingResponse(title?: string) {
  const report = await network.fetch().catch(() => undefined)
  const isOffline = report?.isConnected === false || report?.isInternetReachable === false
  if (!isOffline) showUnknownError(title)
  else if (title) show({ title, supportingText: translateText('noNetworkConnection') })
  else showNoConnectionDialog()
}

/**
 * Tells of a failure that `service` has not shown: of a read, a missing record or the connection. Only
 * for what the user has asked for. A `title` names what has failed, for a user who may be on another
 * screen by then; the dialog of `service` gets it too.
 */
export function showUnreportedFailure(error: Failure, title?: string) {
  // A refused token has a dialog of its own, which leads to the sign-in.
  if (isTokenRefused(error) || error.message === SIGNED_OUT) return
  if (error.isShown) {
    const isExplained = error.code !== undefined && error.code < 500
    if (title && isExplained) show({ title, supportingText: error.message })
    else if (title) showUnknownError(title)
  } else if (error.code === undefined) void explainMissingResponse(title)
  else showUnknownError(title)
}
