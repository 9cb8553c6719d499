import { useEffect, useEffectEvent } from 'react'

const listeners = new Set<() => void>()

/** Repeats everything that has failed on the mounted screens. Each "Try again" calls this. */
export const retryFailed = () => [...listeners].forEach((retry) => retry())

/**
 * Calls back when a failed request may work again: when the connection returns, when the app comes back to
 * the front, and when the user presses any "Try again". The callback itself checks whether something has
 * failed; if a load is shared, in the store, since another hook may have repeated it just before.
 */
export function useOnRetry(callback: () => void) {
  const onRetry = useEffectEvent(callback)
  useEffect(() => {
    const listener = () => onRetry()
    listeners.add(listener)
    return () => void listeners.delete(listener)
  }, [])
}
