import { useEffect } from 'react'
import { AccessibilityInfo } from 'react-native'

import type { UseAnnouncement } from './types'

/** In ms. Skips a text that another one replaces before it could be read. */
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
