import { useEffect } from 'react'

import { appState } from '@/platform/appState/appState'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { getHasConnection } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * Repeats failed loads when they may work. Behind a hotel's login page, a device may count as connected
 * all the time, so only the user's return from that page tells. A component, since it renders whenever
 * the connection changes.
 */
export function RetryOnReturn() {
  const { getState } = useAppStore()
  useOnReconnect(retryFailed)
  useEffect(
    () =>
      appState.subscribe((status) => {
        if (status === 'active' && getHasConnection(getState())) retryFailed()
      }),
    [getState],
  )
  return null
}
