import { useNavigation, useRoute } from '@react-navigation/native'

import { NavButtonTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { isRecord } from '@/core/utils/isRecord'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { IconButton, type IconButtonProps } from '../controls/IconButton'

interface Props extends Partial<IconButtonProps> {
  buttonType: NavButtonTypes
}

const icons = {
  BACK: { name: 'arrow-back', label: 'back' },
  CLOSE: { name: 'close', label: 'close' },
  SHARE: { name: 'share', label: 'share' },
} as const

/** The button at the side of a header. "Close" leads to the stack's first screen. */
export function NavButton({ buttonType, color, style, ...props }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const navigation = useNavigation<ScreenNavigation>()
  const route = useRoute()
  const { name, label } = icons[buttonType]

  function leave() {
    // The second press of a double tap lands on a screen that is already sliding away.
    if (!navigation.isFocused()) return
    const opener = isRecord(route.params) && route.params.lastRoute

    if (buttonType === NavButtonTypes.CLOSE) {
      navigation.popToTop()
    } else if (route.name === Routes.DISCOVER_SEARCH && opener === Routes.MY_BIBLE) {
      navigation.popToTop()
      openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)
    } else {
      navigation.goBack()
    }
  }

  const isShare = buttonType === NavButtonTypes.SHARE
  return (
    <IconButton
      name={name}
      aria-label={translateText(label)}
      testID={`nav-button-${label}`}
      color={color ?? colors.secondaryText}
      onPress={isShare ? undefined : leave}
      style={[isShare ? styles.rightIcon : styles.leftIcon, style]}
      {...props}
    />
  )
}

/** A button for `useSetHeader`. */
export const getNavButton = (buttonType: NavButtonTypes, props: Partial<IconButtonProps>) => () => (
  <NavButton buttonType={buttonType} {...props} />
)

// With the button's own padding, the icon lines up with the margin of the screen below.
const useStyles = makeStyles(() => ({
  leftIcon: { marginStart: s(16) },
  rightIcon: { marginEnd: s(16) },
}))
