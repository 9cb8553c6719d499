import { createContext } from 'react'
import type { AccessibilityActionInfo } from 'react-native'

interface Swipe {
  /** In a browser a mouse swipe ends with a click, which the row must not treat as a press. */
  isOpen: boolean
  /** The swipe buttons as accessibility actions, since a screen reader intercepts swipes. */
  actions: AccessibilityActionInfo[]
  onAction: (name: string) => void
}

/** What a `SwipeableRow` provides to the row inside it. */
export const RowSwipe = createContext<Swipe | undefined>(undefined)
