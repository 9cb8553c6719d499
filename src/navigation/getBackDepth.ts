import type { NavigationState, PartialState } from '@react-navigation/core'

import { isRecord } from '@/core/utils/isRecord'

/** How many times "back" can be pressed before nothing is left to go back to. */
export function getBackDepth(state?: NavigationState | PartialState<NavigationState>): number {
  if (!state) return 0
  const history = state.history?.filter(isRecord)
  // "Back" visits every screen of a stack, but only those tabs that are in the history.
  const onTheWay =
    state.type === 'tab' && history
      ? state.routes.filter((route) => history.some(({ key }) => key === route.key))
      : state.routes
  return onTheWay.reduce((depth, route) => depth + getBackDepth(route.state), onTheWay.length - 1)
}
