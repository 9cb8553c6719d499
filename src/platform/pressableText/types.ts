import type { ReactNode } from 'react'
import type { StyleProp, TextStyle } from 'react-native'

/** Unstyled text, nested or not, that handles a tap and a long press. */
export interface PressableTextProps {
  id?: string
  testID: string
  isSelected: boolean
  style: StyleProp<TextStyle>
  onPress: () => void
  onLongPress: () => void
  children: ReactNode
}
