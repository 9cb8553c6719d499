import { StyleSheet, type TextStyle } from 'react-native'

import { getLocale } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { isWeb } from '@/platform/os/os'

import { fonts } from './fonts'
import { ms } from './scale'

const appTheme = {
  bodyText: { font: fonts.regular, size: 18, lineHeight: 24 },
  bodyTextTwo: { font: fonts.regular, size: 16, lineHeight: 20 },
  subtitleTwo: { font: fonts.medium, size: 16, lineHeight: 24 },
  buttonText: { font: fonts.bold, size: 16, lineHeight: 16 },
  caption: { font: fonts.regular, size: 14, lineHeight: 16 },
  overline: { font: fonts.bold, size: 12, lineHeight: 16 },
  alternateTitle: { font: fonts.bold, size: 18, lineHeight: 24 },
  headingSix: { font: fonts.heading, size: 20, lineHeight: 22 },
  headingFive: { font: fonts.regular, size: 24, lineHeight: 28 },
  headingFour: { font: fonts.heading, size: 34, lineHeight: 40 },
  headingThree: { font: fonts.medium, size: 50, lineHeight: 55 },
  headingTwo: { font: fonts.heading, size: 62, lineHeight: 69 },
  headingOne: { font: fonts.regular, size: 98, lineHeight: 110 },
}

export type TextVariant = keyof typeof appTheme

/** Tighter lines cut off the marks above and below Thai, Arabic and Vietnamese letters. */
const MIN_LINE_HEIGHT = 1.25

/** A variant as a style, for style sheets. With the app's `Text`, its `variant` prop is simpler. */
export function textStyle(variant: TextVariant) {
  const { font, size, lineHeight } = appTheme[variant]
  return {
    ...font,
    fontSize: ms(size),
    lineHeight: ms(Math.max(lineHeight, size * MIN_LINE_HEIGHT)),
  } satisfies TextStyle
}

const COMBINING_ACCENT = /[\u0300-\u036F]/

/**
 * Whether the variant's font would set accents beside their letters: Raleway does so in Yoruba words
 * such as "Ìrànwọ́". In Yoruba all headings use another font, so that they look alike.
 */
export const misplacesAccents = (variant: TextVariant, text: string) =>
  appTheme[variant].font === fonts.heading && (getLocale() === 'yo' || COMBINING_ACCENT.test(text))

/** The `textAlign` for that side of the layout. Native platforms mirror it automatically. */
export function textAlignAt(side: 'start' | 'end') {
  const isMirrored = isWeb && isRTL()
  return (side === 'start') === isMirrored ? 'right' : 'left'
}

/** Hebrew to Thai. Their letters can reach further down than the lines of a Latin font. */
const DEEP_LETTER = /[\u0590-\u0EFF]/

const truncated = StyleSheet.create({
  // `overflow: hidden` would also cut off deep letters, but lets a text shrink below the width of its
  // content. Without it, that takes `minWidth: 0`.
  oneLine: { minWidth: 0, overflowX: 'clip', overflowY: 'visible' } as TextStyle,
  // Browsers align the last line before they add its ellipsis, which can then end outside the box.
  // The lines that follow it are rendered too, and must stay hidden.
  lines: { minWidth: 0, overflow: 'visible', clipPath: 'inset(0 -1em)' } as TextStyle,
  deepLines: { minWidth: 0, overflow: 'visible', clipPath: 'inset(0 -1em -0.25em)' } as TextStyle,
})

/** For a text with `numberOfLines`: keeps browsers from cutting into the lines that do show. */
export function truncatedStyle(numberOfLines: number | undefined, text: string) {
  if (!isWeb || !numberOfLines) return undefined
  if (numberOfLines === 1) return truncated.oneLine
  return DEEP_LETTER.test(text) ? truncated.deepLines : truncated.lines
}

/**
 * Needed by every text input: inputs are not mirrored automatically, and browsers outline them on
 * focus.
 */
export function inputStyle() {
  return {
    ...fonts.regular,
    fontSize: ms(16),
    textAlign: isRTL() ? 'right' : 'left',
    outlineStyle: 'solid',
    outlineWidth: 0,
  } satisfies TextStyle
}
