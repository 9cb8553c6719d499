import { show } from '@/core/dialog'
import { type Failure, SIGNED_OUT } from '@/core/failure'
import { translateText } from '@/i18n/translate'

/** `service` shows no dialog for a network error or a 404, so the user would get no feedback. */
export function showUnreportedFailure({ code, message }: Failure) {
  if (message === SIGNED_OUT) return
  if (code === undefined || code === 404) {
    show({ supportingText: translateText('anUnknownErrorOccurredPlease') })
  }
}
