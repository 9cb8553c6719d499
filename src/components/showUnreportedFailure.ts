import { show } from '@/core/dialog'
import type { Failure } from '@/core/failure'
import { translateText } from '@/i18n/translate'

/** For a press that would else seem unheard: the web layer is silent about no answer and a 404. */
export function showUnreportedFailure({ code }: Failure) {
  if (code === undefined || code === 404) {
    show({ supportingText: translateText('anUnknownErrorOccurredPlease') })
  }
}
