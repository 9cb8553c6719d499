import { show } from '@/core/dialog'
import { isRecord } from '@/core/utils/isRecord'
import { translateText } from '@/i18n/translate'

import { ApiError, WRONG_CREDENTIALS } from './ApiError'

function messageOf(body: Record<string, unknown>) {
  const message = (isRecord(body.error) && body.error.message) || body.message
  if (typeof message === 'string') return message
  if (!isRecord(message)) return ''
  // A validation error: one line per field.
  return Object.values(message)
    .map((texts) => `${String(texts)}\n`)
    .join('')
}

const translateErrors = (message: string) =>
  message === WRONG_CREDENTIALS ? translateText('serverCredentialsError') : message

/** Shows an API error, unless `isQuiet`, and throws it. */
export function handleApiError(
  status: number,
  body: Record<string, unknown>,
  isQuiet = false,
): never {
  const unknownError = translateText('anUnknownErrorOccurredPlease')
  const message = messageOf(body) || unknownError
  const isShown = !isQuiet && status !== 404
  if (isShown) {
    show({ supportingText: status >= 500 ? unknownError : translateErrors(message) })
  }
  throw new ApiError(message, status, isShown)
}
