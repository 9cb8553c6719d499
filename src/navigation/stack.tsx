import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack'
import type { ComponentProps, ReactElement } from 'react'

import { getNavigationOptions, headerTypes } from '@/components/header/getNavigationOptions'
import { StatusBarSpace } from '@/components/header/StatusBarSpace'
import type { RouteParams } from '@/core/routes'

import { ScreenFrame } from './ScreenFrame'
import { setSliding } from './SlideShield'

const { Navigator, Screen } = createStackNavigator<RouteParams>()

// Stable, because a new function would re-render the frames of all screens.
const frameScreen = ({ children }: { children: ReactElement }) => (
  <ScreenFrame>{children}</ScreenFrame>
)

function StackNavigator(props: ComponentProps<typeof Navigator>) {
  return (
    <Navigator
      screenLayout={frameScreen}
      screenListeners={({ navigation, route }) => ({
        transitionStart({ data }) {
          // A stack's first screen reports a transition too, although it does not move.
          const isFirst = navigation.getState().routes[0]?.key === route.key
          setSliding(route.key, data.closing || !isFirst)
        },
        transitionEnd: () => setSliding(route.key, false),
      })}
      {...props}
    />
  )
}

export const Stack = { Navigator: StackNavigator, Screen }

const type = headerTypes.BACK_HEADER

/** The headers that a route may choose in place of the usual one with a back button. */
export const headers = {
  /** The screen extends under the status bar. */
  none: { headerShown: false },
  /** The screen renders its own header, and begins below the status bar. */
  own: { header: () => <StatusBarSpace />, gestureEnabled: false },
  plain: getNavigationOptions({ type, noHeaderStyle: true }),
  custom: getNavigationOptions({ type, custom: true }),
  close: getNavigationOptions({ type: headerTypes.CLOSE_HEADER }),
  /** Looks like "close", but goes back only one screen. */
  backAsClose: getNavigationOptions({ type, headerLeftProps: { name: 'close' } }),
} satisfies Record<string, StackNavigationOptions>

const common = getNavigationOptions({
  headerMode: 'screen',
  // In a browser the whole page would otherwise scroll, and the header with it.
  cardStyle: { flex: 1 },
})

export const slideFromSide: StackNavigationOptions = { ...common, animation: 'slide_from_right' }

export const slideFromBottom: StackNavigationOptions = {
  ...common,
  animation: 'slide_from_bottom',
  gestureEnabled: false,
}
