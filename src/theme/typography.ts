import type { TextStyle } from 'react-native'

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

/** The `textAlign` for that side of the layout. Native platforms mirror it automatically. */
export function textAlignAt(side: 'start' | 'end') {
  const isMirrored = isWeb && isRTL()
  return (side === 'start') === isMirrored ? 'right' : 'left'
}

/**
 * For texts of several lines that may be truncated. Browsers align the last line before they add its
 * ellipsis, which can then end outside the box and would be cut off.
 */
export const truncatedStyle = isWeb && ({ overflow: 'visible', clipPath: 'inset(0 -1em)' } as const)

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
