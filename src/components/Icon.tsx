import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native'

import { isRTL } from '@/platform/direction/direction'
import glyphs from '@/resources/fonts/iconGlyphs.json'
import { fonts } from '@/theme/fonts'
import { layout } from '@/theme/layout'
import { useColors } from '@/theme/ThemeProvider'

/** To add an icon, see `dev/art/icons/borrowedIcons.ts`. */
export type IconName = keyof typeof glyphs

interface Props {
  /** Name arrows and chevrons as they point left to right; they mirror automatically. */
  name: IconName
  /** `HEADER_ICON_SIZE` unless given. */
  size?: number
  /** The palette's text colour unless given. */
  color?: string
  style?: StyleProp<TextStyle>
  testID?: string
}

const mirrored: Partial<Record<IconName, IconName>> = {
  'arrow-back': 'arrow-forward',
  'arrow-forward': 'arrow-back',
  'chevron-left': 'chevron-right',
  'chevron-right': 'chevron-left',
  'skip-next': 'skip-previous',
  'skip-previous': 'skip-next',
}

/** A glyph of the app's icon font. It is decorative: its parent carries the accessibility label. */
export function Icon({ name, size = layout.HEADER_ICON_SIZE, color, style, testID }: Props) {
  const colors = useColors()
  const shownName = (isRTL() && mirrored[name]) || name

  return (
    <Text
      aria-hidden
      allowFontScaling={false}
      testID={testID}
      style={[
        styles.glyph,
        { fontSize: size, lineHeight: size, color: color ?? colors.text },
        style,
      ]}
    >
      {String.fromCodePoint(glyphs[shownName])}
    </Text>
  )
}

const styles = StyleSheet.create({
  glyph: {
    ...fonts.icons,
    fontStyle: 'normal',
    textAlign: 'center',
    includeFontPadding: false,
    userSelect: 'none',
  },
})
