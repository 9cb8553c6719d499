import type { ReactNode } from 'react'
import type { StyleProp, TextStyle } from 'react-native'

/** Heights are counted from the top of the screen. */
export interface TextPress {
  pageY: number
  /** Not for a text inside another, which has no box on a phone. */
  measure: () => Promise<{ top: number; bottom: number }>
}

/** A text, also one inside another, that answers a tap and a long press. It has no look of its own. */
export interface PressableTextProps {
  id?: string
  testID: string
  isSelected: boolean
  style: StyleProp<TextStyle>
  onPress: (press: TextPress) => void
  onLongPress: () => void
  children: ReactNode
}
