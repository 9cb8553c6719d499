import type { RootState } from '@/store/rootState'
import { getUserId } from '@/store/shared/selectors'

/** For operations that fail without a signed-in user. */
export function requireUserId(state: RootState) {
  const id = getUserId(state)
  if (id === undefined) throw new Error('Nobody is signed in')
  return id
}
