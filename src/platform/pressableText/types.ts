import type { ReactNode } from 'react'
import type { StyleProp, TextStyle } from 'react-native'

/** Unstyled text, nested or not, that handles a tap and a long press. */
export interface PressableTextProps {
  id?: string
  testID: string
  isSelected: boolean
  /** What a phone's screen reader says in place of the text. It has no words for icons in a text. */
  label?: string
  style: StyleProp<TextStyle>
  onPress: () => void
  onLongPress: () => void
  children: ReactNode
}
