import { useEffect, useEffectEvent } from 'react'

import { browserHistory } from './browserHistory'

/** While `isActive`, the back button calls `onBack` and leaves the screen where it is. */
export function useBackPress(isActive: boolean, onBack: () => void) {
  const handleBack = useEffectEvent(onBack)
  useEffect(
    () => (isActive ? browserHistory.interceptBack(() => handleBack()) : undefined),
    [isActive],
  )
}
