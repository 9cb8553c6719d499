import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { openInBrowser } from '@/platform/browser/openInBrowser'

/** iOS drops a modal that is presented while another is still closing. */
const DIALOG_CLOSING_TIME = 400

const WEB_URL = /^https?:\/\/\S/i
/** A colon followed by a digit starts a port ("example.org:8080"); it does not end a scheme. */
const ANY_SCHEME = /^[a-z][a-z\d+.-]*:(?!\d)/i

function showFailure() {
  show({
    title: translateText('errorOpeningLink'),
    supportingText: translateText('anErrorOccurredAttemptingTo'),
  })
}

/**
 * Asks for confirmation, then opens an external URL in the browser. Only http and https are
 * allowed.
 */
export function openUrl(input: string) {
  const text = input.trim()
  const url = ANY_SCHEME.test(text) ? text : `https://${text}`
  if (!WEB_URL.test(url)) return showFailure()

  function open() {
    openInBrowser(url).catch(() => setTimeout(showFailure, DIALOG_CLOSING_TIME))
  }

  show({
    supportingText: translateText('thisPageWillOpenIn'),
    confirmText: translateText('continue'),
    cancelText: translateText('cancel'),
    onConfirm: () => setTimeout(open, DIALOG_CLOSING_TIME),
  })
}
