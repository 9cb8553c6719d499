import { config } from '@/config'
import { show } from '@/core/dialog'
import { type Failure, isTokenRefused, SIGNED_OUT } from '@/core/failure'
import { translateText } from '@/i18n/translate'
import { fetchText } from '@/platform/http/fetchText'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'

/** Added to the wait for the response itself, so it is short. */
const CHECK_TIMEOUT = 5000

const showUnknownError = (title?: string) =>
  show({ title, supportingText: translateText('anUnknownErrorOccurredPlease') })

/** Any response proves that there is a connection. The device takes a dead line for one, too. */
const checkConnection = () =>
  fetchText(config.platformUrl, { method: 'HEAD', mode: 'no-cors' }, CHECK_TIMEOUT).then(
    () => true,
    () => false,
  )

async function explainMissingResponse(title?: string) {
  if (await checkConnection()) showUnknownError(title)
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
