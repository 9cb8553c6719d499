import { show } from '@/core/dialog'
import { isTokenRefused, type Failure } from '@/core/failure'

import { WRONG_CREDENTIALS } from './ApiError'

let endSession: (() => unknown) | undefined

/** Registers what follows once the user has read that the service no longer accepts their token. */
export function onSessionEnd(listener: () => unknown) {
  endSession = listener
  return () => {
    if (endSession === listener) endSession = undefined
  }
}

/**
 * Leads to the sign-in if the service refused the user's token. Also for a request that shows no
 * dialog of its own: none of the user's data can be loaded or saved any more.
 */
export function reportRefusedToken(error: Failure) {
  if (!isTokenRefused(error) || error.message === WRONG_CREDENTIALS) return
  const confirm = () => endSession?.()
  show({ supportingText: error.message, onConfirm: confirm, onDismiss: confirm })
}
