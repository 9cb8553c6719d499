import { createContext } from 'react'
import type { AccessibilityActionInfo } from 'react-native'

interface Swipe {
  /** The row is being dragged or shows its buttons, and so is not pressable. */
  isOpen: boolean
  /** The swipe buttons as accessibility actions, since a screen reader intercepts swipes. */
  actions: AccessibilityActionInfo[]
  onAction: (name: string) => void
}

/** What a `SwipeableRow` provides to the row inside it. */
export const RowSwipe = createContext<Swipe | undefined>(undefined)
