import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'

interface Choices {
  onDrop: () => void
  onSignIn: () => void
}

/**
 * Asks before another user's unsent changes are dropped, when somebody else signs in or continues as a
 * guest. Only that user could still send them, by signing in again.
 */
export const askBeforeLoss = ({ onDrop, onSignIn }: Choices) =>
  show({
    title: translateText('wouldYouLikeToSave'),
    cancelText: translateText('no'),
    confirmText: translateText('logIn'),
    onCancel: onDrop,
    onConfirm: onSignIn,
  })
