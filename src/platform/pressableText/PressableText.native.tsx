import { useRef } from 'react'
// eslint-disable-next-line @typescript-eslint/no-restricted-imports -- the caller supplies the style
import { Text } from 'react-native'

import type { PressableTextProps, TextPress } from './types'

export function PressableText({ isSelected, onPress, ...props }: PressableTextProps) {
  const text = useRef<Text>(null)
  const measure: TextPress['measure'] = () =>
    new Promise((resolve) =>
      text.current?.measure((_x, _y, _width, height, _left, top) =>
        resolve({ top, bottom: top + height }),
      ),
    )

  return (
    <Text
      {...props}
      ref={text}
      // eslint-disable-next-line no-restricted-syntax -- `role` has no such value
      accessibilityRole="text"
      aria-selected={isSelected}
      allowFontScaling={false}
      suppressHighlighting
      onPress={({ nativeEvent }) => onPress({ pageY: nativeEvent.pageY, measure })}
    />
  )
}
