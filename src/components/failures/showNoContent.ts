import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'

/** Explains why nothing opens: for want of a connection, or because there is nothing. */
export const showNoContent = (reason: 'connectToANetworkTo' | 'thereIsNoContentAvailable') =>
  show({ title: translateText('noContentAvailable'), supportingText: translateText(reason) })
