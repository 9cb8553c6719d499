import { type Ref, useEffect, useState } from 'react'
import {
  Animated,
  type StyleProp,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
  type TextInputInstance,
} from 'react-native'

import { isWeb } from '@/platform/os/os'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'
import { useTheme } from '@/theme/ThemeProvider'
import { inputStyle as baseInputStyle, textAlignAt, textStyle } from '@/theme/typography'

import { AlertText } from '../AlertText'
import { Icon } from '../Icon'

export interface TextFieldProps extends Omit<TextInputProps, 'style' | 'defaultValue'> {
  /** Floats above the text; also the accessibility label. */
  label: string
  value: string
  error?: boolean
  /** The message under the field. */
  helperText?: string
  /** For a field whose picker is open. */
  looksFocused?: boolean
  containerStyle?: StyleProp<ViewStyle>
  /** For a field with an icon of its own at the end. */
  hasIcon?: boolean
  inputStyle?: StyleProp<TextStyle>
  ref?: Ref<TextInputInstance>
}

export function TextField({
  label,
  error = false,
  helperText,
  looksFocused = false,
  containerStyle,
  hasIcon = false,
  inputStyle,
  onFocus,
  onBlur,
  ...inputProps
}: TextFieldProps) {
  const styles = useStyles()
  const { theme: colors, isLightMode } = useTheme()
  // Small text in the light orange cannot be read on a white page.
  const messageColor = { color: isLightMode ? colors.brandDark : colors.brandLight }
  const [hasFocus, setHasFocus] = useState(false)
  const isFocused = hasFocus || looksFocused
  const isRaised = isFocused || !!inputProps.value || !!inputProps.placeholder
  const [rise] = useState(() => new Animated.Value(Number(isRaised)))

  useEffect(() => {
    Animated.timing(rise, {
      toValue: Number(isRaised),
      duration: 120,
      useNativeDriver: false,
    }).start()
  }, [isRaised, rise])

  const between = (resting: number, raised: number) =>
    rise.interpolate({ inputRange: [0, 1], outputRange: [ms(resting), ms(raised)] })

  return (
    <View style={containerStyle}>
      <View style={styles.box}>
        <TextInput
          allowFontScaling={false}
          placeholderTextColor={colors.faintText}
          {...inputProps}
          aria-label={label}
          aria-invalid={error}
          keyboardAppearance="dark"
          onFocus={(event) => {
            setHasFocus(true)
            onFocus?.(event)
          }}
          onBlur={(event) => {
            setHasFocus(false)
            onBlur?.(event)
          }}
          style={[
            styles.input,
            inputProps.multiline && styles.multiline,
            (error || hasIcon) && styles.besideIcon,
            inputStyle,
          ]}
        />
        <Animated.Text
          aria-hidden
          allowFontScaling={false}
          numberOfLines={1}
          style={[
            styles.label,
            error && messageColor,
            (error || hasIcon) && styles.besideIcon,
            { top: between(17, 4), fontSize: between(18, 13) },
          ]}
        >
          {label}
        </Animated.Text>
        {error && <Icon name="warning" style={styles.warning} />}
        <View
          style={[
            styles.underline,
            isFocused && styles.focusedUnderline,
            error && styles.errorUnderline,
          ]}
        />
      </View>
      {!!helperText && (
        <AlertText style={[styles.helperText, messageColor]}>{helperText}</AlertText>
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  box: {
    borderTopStartRadius: 5,
    borderTopEndRadius: 5,
    overflow: 'hidden',
    backgroundColor: colors.panel,
  },
  input: {
    ...baseInputStyle(),
    minHeight: ms(58),
    paddingTop: ms(26),
    paddingBottom: ms(8),
    paddingStart: ms(12),
    paddingEnd: ms(12),
    color: colors.text,
  },
  // Native multiline inputs grow with their text automatically.
  multiline: { textAlignVertical: 'top', ...(isWeb && { fieldSizing: 'content' }) },
  label: {
    ...textStyle('bodyText'),
    position: 'absolute',
    start: ms(12),
    end: 0,
    textAlign: textAlignAt('start'),
    color: colors.secondaryText,
    pointerEvents: 'none',
  },
  besideIcon: { paddingEnd: layout.HEADER_ICON_SIZE + ms(20) },
  warning: {
    position: 'absolute',
    top: (ms(58) - layout.HEADER_ICON_SIZE) / 2,
    end: ms(12),
    pointerEvents: 'none',
  },
  underline: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    height: 1,
    backgroundColor: colors.outline,
  },
  focusedUnderline: { height: 2 },
  errorUnderline: { backgroundColor: colors.red },
  // One line fits into the gap of `vs(24)` below the field, so on most screens the next field does
  // not move. Further lines push it down, and `ms(8)` stays free above it.
  helperText: {
    minHeight: vs(24) - ms(8),
    marginBottom: ms(8) - vs(24),
    paddingTop: 2,
    paddingHorizontal: ms(12),
    fontSize: ms(12),
    lineHeight: ms(15),
  },
}))
