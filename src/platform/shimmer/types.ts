import type { ReactNode } from 'react'

interface Props {
  /** Shapes of react-native-svg, as few as possible: each takes long to render. */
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
