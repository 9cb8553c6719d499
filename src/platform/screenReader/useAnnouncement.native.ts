import { useEffect } from 'react'
import { AccessibilityInfo } from 'react-native'

import type { UseAnnouncement } from './types'

export const useAnnouncement: UseAnnouncement = (text) => {
  useEffect(() => {
    // Queued, because a form can show several messages at once.
    if (text) AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true })
  }, [text])
}
