import type { RefObject } from 'react'
import type { ScrollView } from 'react-native'

/**
 * Lets a plain mouse, which can only scroll up and down, move a horizontal scroll view: by dragging,
 * and with `wheel` also by its wheel.
 */
export type UseMouseScrolling = (ref: RefObject<ScrollView | null>, wheel: boolean) => void
