import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'

/**
 * Asks before another user's unsent changes are dropped, when somebody else signs in or continues as a
 * guest. Only that user could still send them, by signing in again.
 */
export const askBeforeLoss = (onContinue: () => void) =>
  show({
    supportingText: translateText('unsentChangesWillBeLost'),
    cancelText: translateText('cancel'),
    confirmText: translateText('continue'),
    onConfirm: onContinue,
  })
