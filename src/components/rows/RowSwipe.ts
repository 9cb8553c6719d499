import { createContext } from 'react'
import type { AccessibilityActionInfo } from 'react-native'

interface Swipe {
  /** A browser ends a swipe with the mouse by a click, which the row must not take for a press. */
  isOpen: boolean
  /** The swipe buttons, for a screen reader, which keeps swipes to itself. */
  actions: AccessibilityActionInfo[]
  onAction: (name: string) => void
}

/** What a `SwipeableRow` tells the row inside it. */
export const RowSwipe = createContext<Swipe | undefined>(undefined)
