import { useEffect, useEffectEvent, useRef } from 'react'

import { useHasConnection } from './useHasConnection'

/** Calls back each time the connection returns; not for one that was there from the start. */
export function useOnReconnect(callback: () => void) {
  const { isConnected } = useHasConnection()
  const wasConnected = useRef(isConnected)
  const onReconnect = useEffectEvent(callback)

  useEffect(() => {
    if (isConnected && !wasConnected.current) onReconnect()
    wasConnected.current = isConnected
  }, [isConnected])
}
