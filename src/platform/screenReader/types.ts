import type { ViewInstance } from 'react-native'

/** Whether a screen reader is on, kept current. */
export type UseScreenReader = () => boolean

/** A `ref` for a control. A phone's screen reader goes on to read it once it is mounted. */
export type MoveScreenReader = (view: ViewInstance | null) => void
