import type { StackNavigationOptions } from '@react-navigation/stack'

import { namedValues, NavButtonTypes } from '@/core/appTypes'

import { NavButton, type NavButtonProps } from './NavButton'
import { ScreenHeader } from './ScreenHeader'

export const headerTypes = namedValues('BACK_HEADER', 'CLOSE_HEADER')

interface Options extends StackNavigationOptions {
  /** The left button. Without it, a screen that has one below it gets the back button. */
  type?: keyof typeof headerTypes
  color?: string
  headerLeftProps?: Omit<NavButtonProps, 'buttonType'>
  /** A shorter header, for screens that style it themselves. */
  noHeaderStyle?: boolean
  /** A taller header, whose title wraps and is the route parameter `title`. */
  custom?: boolean
}

/** A `NavButton` in the form that `headerLeft` and `headerRight` take. */
export function getNavButton(
  buttonType: NavButtonTypes,
  props?: Omit<NavButtonProps, 'buttonType'>,
) {
  return function renderNavButton({ tintColor }: { tintColor?: string }) {
    return <NavButton buttonType={buttonType} {...props} color={props?.color ?? tintColor} />
  }
}

/** The header options of a route, for a navigator or for `navigation.setOptions`. */
export function getNavigationOptions({
  type,
  color,
  headerLeftProps,
  noHeaderStyle,
  custom,
  ...options
}: Options = {}): StackNavigationOptions {
  const kind = noHeaderStyle ? 'plain' : custom ? 'custom' : 'standard'
  const buttonType = type === headerTypes.CLOSE_HEADER ? NavButtonTypes.CLOSE : NavButtonTypes.BACK

  return {
    header: (props) => <ScreenHeader {...props} kind={kind} />,
    ...(type && { headerLeft: getNavButton(buttonType, { color, ...headerLeftProps }) }),
    ...options,
  }
}
