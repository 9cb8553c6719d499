import type { GestureResponderEvent, TextProps } from 'react-native'

export interface TextPressHandlers {
  onPress: (event: GestureResponderEvent) => void
  onLongPress: () => void
}

/** The properties that make a text, also one inside another, answer a tap and a long press. */
export type GetTextPressProps = (handlers: TextPressHandlers) => TextProps
