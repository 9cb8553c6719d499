import { useEffect } from 'react'
import { AccessibilityInfo } from 'react-native'

import type { UseAnnouncement } from './types'

/** Some texts are replaced at once, before anybody sees them. */
const DELAY = 100

export const useAnnouncement: UseAnnouncement = (text) => {
  useEffect(() => {
    if (!text) return
    const timer = setTimeout(() => {
      // Queued, because a form can show several messages together.
      AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true })
    }, DELAY)
    return () => clearTimeout(timer)
  }, [text])
}
