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

const DOUBLE_PRESS = 400

let doublePress: ReturnType<typeof setTimeout> | undefined

/**
 * For the press of a swipe button: the row may go, and the second press of a double press would open the
 * next one. A timer also covers a press that waits while the list renders.
 */
export function ignoreNextPress() {
  clearTimeout(doublePress)
  doublePress = setTimeout(() => (doublePress = undefined), DOUBLE_PRESS)
}

export const isDoublePress = () => doublePress !== undefined
