import { isIOS } from '@/platform/os/os'

import { getIsConnected } from '../selectors'
import { useAppSelector } from '../storeHooks'

export function useHasConnection() {
  // iOS learns of reachability only from a probe, which lags behind the connection.
  const isConnected = useAppSelector((state) =>
    isIOS ? state.network.isConnected : getIsConnected(state),
  )
  return { isConnected }
}
