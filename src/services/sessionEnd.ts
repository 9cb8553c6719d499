let endSession: (() => unknown) | undefined

/** Registers what follows once the user has read that the service no longer accepts their token. */
export function onSessionEnd(listener: () => unknown) {
  endSession = listener
  return () => {
    if (endSession === listener) endSession = undefined
  }
}

export const confirmSessionEnd = () => endSession?.()
