import { useEffect, useEffectEvent } from 'react'

const listeners = new Set<() => void>()

/** Repeats whatever has failed on the mounted screens, and only that. */
export const retryFailed = () => [...listeners].forEach((retry) => retry())

/**
 * Calls back when what has failed may work: the connection returns, the app comes back to the front, or
 * the user presses "Try again", be it for something else. The callback has to check that it is needed.
 */
export function useOnRetry(callback: () => void) {
  const onRetry = useEffectEvent(callback)
  useEffect(() => {
    const listener = () => onRetry()
    listeners.add(listener)
    return () => void listeners.delete(listener)
  }, [])
}

/** For "Try again". What `retry` itself has begun no longer counts as failed after the next render. */
export function retryWithOthers(retry: () => void) {
  retry()
  setTimeout(retryFailed)
}
