import type { ReactNode } from 'react'
import type { StyleProp, TextStyle } from 'react-native'

/** Y coordinates are measured from the top of the screen. */
export interface TextPress {
  pageY: number
  /** Not available for nested text, which has no layout box on native. */
  measure: () => Promise<{ top: number; bottom: number }>
}

/** Unstyled text, nested or not, that handles a tap and a long press. */
export interface PressableTextProps {
  id?: string
  testID: string
  isSelected: boolean
  style: StyleProp<TextStyle>
  onPress: (press: TextPress) => void
  onLongPress: () => void
  children: ReactNode
}
