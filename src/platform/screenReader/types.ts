import type { ViewInstance } from 'react-native'

/** Whether a screen reader is on, kept current. */
export type UseScreenReader = () => boolean

/** A `ref` for a control. A phone's screen reader goes on to read it once it is mounted. */
export type MoveScreenReader = (view: ViewInstance | null) => void

/** Lets a phone's screen reader say a text when it appears or changes: roles alone do not. */
export type UseAnnouncement = (text: string | undefined) => void
