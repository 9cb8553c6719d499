import { useEffect, useEffectEvent } from 'react'

const listeners = new Set<() => void>()

/** Repeats everything that has failed on the mounted screens. */
export const retryFailed = () => [...listeners].forEach((retry) => retry())

/**
 * Calls back when a failed request may work again: when the connection returns, when the app comes back to
 * the front, and when the user presses any "Try again". The callback itself checks whether something has
 * failed.
 */
export function useOnRetry(callback: () => void) {
  const onRetry = useEffectEvent(callback)
  useEffect(() => {
    const listener = () => onRetry()
    listeners.add(listener)
    return () => void listeners.delete(listener)
  }, [])
}

/**
 * For a "Try again" button: repeats its own request, then whatever else has failed. The timeout lets the
 * screen render in between, or the button's own request would still count as failed and be sent twice.
 */
export function retryWithOthers(retry: () => void) {
  retry()
  setTimeout(retryFailed)
}
