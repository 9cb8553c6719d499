import { ActivityIndicator, type StyleProp, type TextStyle } from 'react-native'

import { fireButtonTap } from '@/core/analytics'
import { ButtonTypes } from '@/core/appTypes'
import { toCapitals } from '@/i18n/toCapitals'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme, type ColorName } from '@/theme/palettes'
import { ms, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { Text } from '../Text'
import { Touchable, type TouchableProps } from './Touchable'

export interface TapAnalytics {
  /** When given, a press is reported as a button tap of this name. */
  analyticsName?: string
  analyticsAttributes?: Parameters<typeof fireButtonTap>[1]
}

export interface ButtonProps extends Omit<TouchableProps, 'onPress'>, TapAnalytics {
  /** Shown in capitals unless there are children; also the accessibility label. */
  text?: string
  type?: ButtonTypes
  onPress?: () => unknown
  isLoading?: boolean
  /** Keeps the dark theme's colours in light mode, for buttons on dark images. */
  forceDark?: boolean
  addedTextStyle?: StyleProp<TextStyle>
}

interface Appearance {
  fill: ColorName
  label: ColorName
  border?: ColorName
}

const appearances: Record<ButtonTypes, Appearance> = {
  FLAT_LIGHT: { fill: 'transparent', label: 'text' },
  GHOST_LIGHT: { fill: 'transparent', label: 'text', border: 'text' },
  RAISED_BRAND: { fill: 'brand', label: 'text' },
  // In light mode this fill is as white as the page, so it needs a border.
  RAISED_GREY: { fill: 'greyButton', label: 'text', border: 'tint' },
  RAISED_LIGHT: { fill: 'text', label: 'page' },
  RAISED_LIGHT_BRAND: { fill: 'text', label: 'brand' },
}
const disabledFlatAppearance: Appearance = { fill: 'transparent', label: 'secondaryText' }
const disabledAppearance: Appearance = { fill: 'muted', label: 'greyButton' }

export function Button({
  text,
  type = ButtonTypes.RAISED_LIGHT,
  onPress,
  isLoading = false,
  forceDark = false,
  analyticsName,
  analyticsAttributes,
  style,
  addedTextStyle,
  children,
  ...props
}: ButtonProps) {
  const styles = useStyles()
  const activeColors = useColors()
  const colors = forceDark ? darkTheme : activeColors
  const whenDisabled = type === ButtonTypes.FLAT_LIGHT ? disabledFlatAppearance : disabledAppearance
  const appearance = props.disabled ? whenDisabled : appearances[type]
  const fill = { backgroundColor: colors[appearance.fill] }
  const label = { color: colors[appearance.label] }

  function press() {
    if (isLoading) return
    if (analyticsName) void fireButtonTap(analyticsName, analyticsAttributes)
    onPress?.()
  }

  return (
    <Touchable
      aria-label={text}
      aria-busy={isLoading}
      rippleColor={appearance.fill === 'text' ? colors.scrim : colors.outline}
      {...props}
      onPress={press}
      style={[
        styles.button,
        fill,
        type === ButtonTypes.RAISED_BRAND && styles.fullWidth,
        appearance.border && { borderWidth: 1, borderColor: colors[appearance.border] },
        style,
        props.disabled && fill,
      ]}
    >
      {children && !isLoading ? (
        children
      ) : (
        // While loading, the invisible label keeps the button's width.
        <Text
          variant="buttonText"
          numberOfLines={2}
          style={[
            styles.label,
            label,
            addedTextStyle,
            props.disabled && label,
            isLoading && styles.unseen,
          ]}
        >
          {text && toCapitals(text)}
        </Text>
      )}
      {isLoading && <ActivityIndicator color={label.color} size={ms(34)} style={styles.spinner} />}
    </Touchable>
  )
}

const useStyles = makeStyles(() => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: vs(48),
    minWidth: 64,
    marginVertical: vs(12),
    paddingVertical: vs(6),
    paddingHorizontal: ms(16),
    borderRadius: 100,
  },
  fullWidth: { alignSelf: 'stretch' },
  label: { flexShrink: 1, textAlign: 'center', textTransform: 'uppercase', letterSpacing: 0.5 },
  unseen: { opacity: 0 },
  spinner: { position: 'absolute', inset: 0 },
}))
