import { useEffect } from 'react'

import { appState } from '@/platform/appState/appState'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { getHasConnection } from '@/store/shared/selectors'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * Repeats failed requests when the connection returns and when the app comes back to the front. The latter
 * is for networks with a login page, as in hotels: the device counts as connected all the time, and the
 * user returns from the browser once they have logged in.
 *
 * A component rather than a hook of `App`, which would re-render with each change of the connection.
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
