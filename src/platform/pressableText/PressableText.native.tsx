// eslint-disable-next-line @typescript-eslint/no-restricted-imports -- the caller supplies the style
import { Text } from 'react-native'

import type { PressableTextProps } from './types'

export function PressableText({ isSelected, label, ...props }: PressableTextProps) {
  return (
    <Text
      {...props}
      // eslint-disable-next-line no-restricted-syntax -- `role` has no such value
      accessibilityRole="text"
      aria-label={label}
      aria-selected={isSelected}
      allowFontScaling={false}
      suppressHighlighting
    />
  )
}
