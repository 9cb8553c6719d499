import { AccessibilityInfo } from 'react-native'

import type { MoveScreenReader } from './types'

export const moveScreenReader: MoveScreenReader = (view) => {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus')
}
