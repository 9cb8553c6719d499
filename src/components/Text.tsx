import { createContext, type Ref, use } from 'react'
import {
  Text as NativeText,
  type TextProps as NativeTextProps,
  type TextInstance,
} from 'react-native'

import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import type { ColorName } from '@/theme/palettes'
import { useColors } from '@/theme/ThemeProvider'
import {
  misplacesAccents,
  textAlignAt,
  textStyle,
  type TextVariant,
  truncatedStyle,
} from '@/theme/typography'

export interface TextProps extends NativeTextProps {
  /** `bodyText` unless given. A text inside another inherits whatever it does not set. */
  variant?: TextVariant
  /** `text` unless given. */
  color?: ColorName
  ref?: Ref<TextInstance>
}

const IsInsideText = createContext(false)

export function Text({ variant, color, style, children, ...props }: TextProps) {
  const styles = useStyles()
  const colors = useColors()
  const isNested = use(IsInsideText)
  const text = typeof children === 'string' ? children : ''

  return (
    <NativeText
      allowFontScaling={false}
      {...props}
      style={[
        !isNested && styles.base,
        variant && styles[variant],
        variant && misplacesAccents(variant, text) && styles.accented,
        color && { color: colors[color] },
        truncatedStyle(props.numberOfLines, text),
        style,
      ]}
    >
      {isNested || typeof children === 'string' ? (
        children
      ) : (
        <IsInsideText value>{children}</IsInsideText>
      )}
    </NativeText>
  )
}

const useStyles = makeStyles((colors) => ({
  base: { ...textStyle('bodyText'), color: colors.text, textAlign: textAlignAt('start') },
  accented: fonts.bold,
  bodyText: textStyle('bodyText'),
  bodyTextTwo: textStyle('bodyTextTwo'),
  subtitleTwo: textStyle('subtitleTwo'),
  buttonText: textStyle('buttonText'),
  caption: textStyle('caption'),
  overline: textStyle('overline'),
  alternateTitle: textStyle('alternateTitle'),
  headingSix: textStyle('headingSix'),
  headingFive: textStyle('headingFive'),
  headingFour: textStyle('headingFour'),
  headingThree: textStyle('headingThree'),
  headingTwo: textStyle('headingTwo'),
  headingOne: textStyle('headingOne'),
}))
