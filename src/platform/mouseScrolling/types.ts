import type { RefObject } from 'react'
import type { ScrollViewInstance } from 'react-native'

/**
 * Lets a plain mouse, which can only scroll up and down, move a horizontal scroll view: by dragging,
 * and with `wheel` also by its wheel.
 */
export type UseMouseScrolling = (ref: RefObject<ScrollViewInstance | null>, wheel: boolean) => void
