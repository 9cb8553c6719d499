import type { StyleProp, TextStyle } from 'react-native'

import { ms } from '@/theme/scale'

import { Text } from './Text'

/** About as many characters as fit into three lines on a narrow phone. */
const MAX_LARGE_LENGTH = 36

interface Props {
  name: string
  style?: StyleProp<TextStyle>
}

/** The user-given name of what a page shows. A long one is smaller, so that it can be read whole. */
export function NameHeading({ name, style }: Props) {
  const small = name.length > MAX_LARGE_LENGTH && { fontSize: ms(24), lineHeight: ms(30) }
  return (
    <Text variant="headingFour" role="heading" numberOfLines={6} style={[small, style]}>
      {name}
    </Text>
  )
}
