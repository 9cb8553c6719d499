import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'

interface Choices {
  onDrop: () => void
  onSignIn: () => void
}

/**
 * Asks somebody who goes on in place of a user with unsent changes. Only that user can still send
 * them, by signing in again.
 */
export const askBeforeLoss = ({ onDrop, onSignIn }: Choices) =>
  show({
    title: translateText('wouldYouLikeToSave'),
    cancelText: translateText('no'),
    confirmText: translateText('logIn'),
    onCancel: onDrop,
    onConfirm: onSignIn,
  })
