import type { ReactNode } from 'react'

interface Props {
  /** `Rect` and `Circle` of react-native-svg. */
  children: ReactNode
  backgroundColor: string
  foregroundColor: string
  animate?: boolean
  rtl?: boolean
}

/**
 * Fills its parent with shapes, over which a shimmer in the foreground colour passes each second.
 */
export type ShimmerComponent = (props: Props) => ReactNode
