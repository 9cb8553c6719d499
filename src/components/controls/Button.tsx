import { ActivityIndicator, type StyleProp, type TextStyle } from 'react-native'

import { fireButtonTap } from '@/core/analytics'
import { ButtonTypes } from '@/core/appTypes'
import { makeStyles } from '@/theme/makeStyles'
import { appPalletLight, type ColorName } from '@/theme/palettes'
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
  FLAT_LIGHT: { fill: 'transparent', label: 'white' },
  GHOST_LIGHT: { fill: 'transparent', label: 'white', border: 'white' },
  RAISED_BRAND: { fill: 'brandRed', label: 'white' },
  // In light mode this fill is as white as the page, so it needs a border.
  RAISED_GREY: { fill: 'eightyPercentBlack', label: 'white', border: 'twelvePercentWhite' },
  RAISED_LIGHT: { fill: 'white', label: 'black' },
  RAISED_LIGHT_BRAND: { fill: 'white', label: 'brandRed' },
}
const disabledFlatAppearance: Appearance = { fill: 'transparent', label: 'sixtyPercentWhite' }
const disabledAppearance: Appearance = { fill: 'fortyPercentBlack', label: 'eightyPercentBlack' }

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
  const colors = forceDark ? appPalletLight : activeColors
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
      rippleColor={
        appearance.fill === 'white' ? colors.fortyPercentBlackOpaque : colors.twentyFourPercentWhite
      }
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
          {text}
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
    height: vs(48),
    minWidth: 64,
    marginVertical: vs(12),
    paddingHorizontal: ms(16),
    borderRadius: 100,
  },
  fullWidth: { alignSelf: 'stretch' },
  label: { flexShrink: 1, textAlign: 'center', textTransform: 'uppercase', letterSpacing: 0.5 },
  unseen: { opacity: 0 },
  spinner: { position: 'absolute', inset: 0 },
}))
