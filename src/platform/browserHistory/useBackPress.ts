import { useEffectEvent, useLayoutEffect } from 'react'

import { browserHistory } from './browserHistory'

/** While `isActive`, the back button calls `onBack` and leaves the screen where it is. */
export function useBackPress(isActive: boolean, onBack: () => void) {
  const handleBack = useEffectEvent(onBack)
  // A layout effect, so that an overlay that has just closed does not swallow the next press.
  useLayoutEffect(
    () => (isActive ? browserHistory.interceptBack(() => handleBack()) : undefined),
    [isActive],
  )
}
