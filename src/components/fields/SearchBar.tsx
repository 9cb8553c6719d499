import { memo, useEffect, useRef } from 'react'
import {
  Pressable,
  type StyleProp,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
  type TextInputInstance,
} from 'react-native'

import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'
import { inputStyle } from '@/theme/typography'

import { Icon } from '../Icon'
import { IconButton } from '../controls/IconButton'

interface SearchBarProps extends Omit<TextInputProps, 'style' | 'autoFocus'> {
  onSubmit?: (text: string) => void
  /** Takes the focus when shown, and whenever this turns true. */
  autofocus?: boolean
  /** The bar is only a placeholder under a `TouchableMask`: it cannot be typed into. */
  touchableMasked?: boolean
  containerStyle?: StyleProp<ViewStyle>
}

/** Controlled: the parent has to store what `onChangeText` reports. */
export const SearchBar = memo(function SearchBar({
  value = '',
  placeholder,
  onChangeText,
  onSubmit,
  autofocus = false,
  touchableMasked = false,
  containerStyle,
  ...inputProps
}: SearchBarProps) {
  const styles = useStyles()
  const colors = useColors()
  const input = useRef<TextInputInstance>(null)
  // A browser blurs the input on pointer down, before the press is reported.
  const hadFocus = useRef(false)
  const hint = placeholder || translateText('search')

  useEffect(() => {
    if (autofocus) input.current?.focus()
  }, [autofocus])

  function pressSearchIcon() {
    if (hadFocus.current || input.current?.isFocused()) {
      input.current?.blur()
      onSubmit?.(value)
    } else {
      input.current?.focus()
    }
  }

  function clear() {
    input.current?.blur()
    onChangeText?.('')
  }

  return (
    <View style={[styles.row, containerStyle]}>
      <View style={styles.box}>
        <Pressable
          aria-hidden
          tabIndex={-1}
          testID="search-icon"
          onPointerDown={() => (hadFocus.current = input.current?.isFocused() === true)}
          onPress={pressSearchIcon}
          style={styles.searchIcon}
        >
          <Icon name="search" color={colors.bodyText} />
        </Pressable>
        <TextInput
          ref={input}
          // On Android the effect can come before the screen is attached, when no keyboard opens.
          autoFocus={autofocus}
          testID={touchableMasked ? undefined : 'searchText'}
          aria-label={hint}
          aria-hidden={touchableMasked}
          readOnly={touchableMasked}
          tabIndex={touchableMasked ? -1 : undefined}
          value={value}
          placeholder={hint}
          placeholderTextColor={colors.secondaryText}
          onChangeText={onChangeText}
          onSubmitEditing={() => onSubmit?.(value)}
          allowFontScaling={false}
          autoComplete="off"
          autoCorrect
          enterKeyHint="search"
          keyboardAppearance="dark"
          {...inputProps}
          style={styles.input}
        />
        {value !== '' && (
          <IconButton
            name="close"
            testID="clear-search"
            aria-label={translateText('clearText')}
            color={colors.bodyText}
            onPress={clear}
          />
        )}
      </View>
    </View>
  )
})

const useStyles = makeStyles((colors) => ({
  row: { flexDirection: 'row' },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: vs(48),
    paddingEnd: ms(4),
    borderRadius: 5,
    backgroundColor: colors.panel,
  },
  searchIcon: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    paddingStart: ms(14),
    paddingEnd: ms(19),
  },
  input: {
    ...inputStyle(),
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    padding: 0,
    color: colors.text,
  },
}))
