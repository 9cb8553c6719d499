import type { ReactNode } from 'react'

export interface FullWindowProps {
  /** False hides the content without unmounting it. */
  isShown: boolean
  children: ReactNode
}
