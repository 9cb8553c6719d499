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

/** Any response proves a connection. The device may report one although no data gets through. */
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
 * Shows a failure that `service` has not shown: a failed read, a 404 or a lost connection. Call it only
 * for what the user has asked for. Pass a `title` that names the request if they may be on another screen
 * by now. Then a failure that `service` has shown, without a title, is shown again with it.
 */
export function showUnreportedFailure(error: Failure, title?: string) {
  const { code, message, isShown = false } = error
  // A refused token has a dialog of its own, which leads to the sign-in.
  if (isTokenRefused(error) || message === SIGNED_OUT) return
  if (isShown && !title) return
  if (code === undefined) void explainMissingResponse(title)
  // Only this message is written for users.
  else if (isShown && code < 500) show({ title, supportingText: message })
  else showUnknownError(title)
}
