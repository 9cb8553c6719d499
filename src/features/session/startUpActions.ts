import type { AppThunk } from '@/core/thunkUtils'
import { withTimeout } from '@/core/utils/withTimeout'
import { network } from '@/platform/network/network'
import { getUser } from '@/store/shared/selectors'

import { isUserRejected, validateUserToken } from './authActions'

const NETWORK_QUERY_TIMEOUT = 3000

/**
 * Queries the device, since the store may not have its network state yet. A timeout counts as
 * offline.
 */
export const getIsOnline = () =>
  withTimeout(network.fetch(), NETWORK_QUERY_TIMEOUT).then(
    ({ isConnected, isInternetReachable }) => isConnected && isInternetReachable !== false,
    () => false,
  )

/** Whether the stored user may go straight into the app. Only the service can reject their token. */
export const checkStoredUser = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { apiToken, isUnregistered = false } = getUser(getState())
  if (!apiToken) return isUnregistered
  if (!(await getIsOnline())) return true
  const outcome = await dispatch(validateUserToken(apiToken))
  return outcome.ok || !isUserRejected(outcome.error)
}
