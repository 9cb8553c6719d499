import type { Failure } from '@/core/failure'

/** Only the service's refusal ends a session; a check that fails for any other reason does not. */
export const isTokenRefused = (error: Failure) => error.code === 401
