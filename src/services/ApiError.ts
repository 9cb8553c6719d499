/** The app service's message for credentials that match no account. */
export const WRONG_CREDENTIALS = 'These credentials do not match our records.'

/** A service itself responded with status 400 or more. The message is the service's own, untranslated. */
export class ApiError extends Error {
  constructor(
    message: string,
    readonly code: number,
    /** The message has been shown to the user. */
    readonly isShown: boolean,
  ) {
    super(message)
    this.name = 'ApiError'
  }
}
