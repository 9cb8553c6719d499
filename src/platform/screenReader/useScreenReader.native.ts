import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'

import type { UseScreenReader } from './types'

export const useScreenReader: UseScreenReader = () => {
  const [isOn, setIsOn] = useState(false)

  useEffect(() => {
    void AccessibilityInfo.isScreenReaderEnabled().then(setIsOn)
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', setIsOn)
    return () => subscription.remove()
  }, [])

  return isOn
}
