/*
 * Wraps the selected connection state in an object, for callers that destructure `isConnected`.
 */
import { getHasConnection } from '../selectors'
import { useAppSelector } from '../storeHooks'

export function useHasConnection() {
  return { isConnected: useAppSelector(getHasConnection) }
}
