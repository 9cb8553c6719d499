import type { RefObject } from 'react'
import type { ViewProps, ViewInstance } from 'react-native'

export interface Focus {
  /** Props that keep the keyboard out of a hidden view and all it contains. */
  inertIf: (isHidden: boolean) => ViewProps
  /** Props for a `Pressable` that must not take the focus, not even from a modal's focus trap. */
  unfocusable: ViewProps
  /**
   * Gives a screen the focus when it comes to the front, on the control that had it last. Returns the
   * props that keep the keyboard out of it while it is covered.
   */
  useScreenFocus: (content: RefObject<ViewInstance | null>) => ViewProps
  /** Lets Space press switches, radios, checkboxes and tabs, as it does buttons. */
  enableSpaceKey: () => void
}
