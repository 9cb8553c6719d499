import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack'
import type { ComponentProps, ReactElement, ReactNode } from 'react'

import { ScreenHeader } from '@/components/header/ScreenHeader'
import { StatusBarSpace } from '@/components/header/StatusBarSpace'
import { NavButtonTypes } from '@/core/appTypes'
import type { RouteParams } from '@/core/routes'

import { ScreenFrame } from './ScreenFrame'
import { setSliding } from './SlideShield'

const { Navigator, Screen } = createStackNavigator<RouteParams>()

/** A route's layout. The stack's own headers would render all its screens again once measured. */
const withHeader = (header: ReactNode) => ({
  layout: ({ children }: { children: ReactElement }) => (
    <ScreenFrame header={header}>{children}</ScreenFrame>
  ),
})

const standard = withHeader(<ScreenHeader />)

function StackNavigator(props: ComponentProps<typeof Navigator>) {
  return (
    <Navigator
      screenLayout={standard.layout}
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

/** What a route may choose in place of the usual header with a back button. */
export const headers = {
  /** The screen extends under the status bar. */
  none: withHeader(null),
  /** The screen renders its own header, and begins below the status bar. */
  own: { ...withHeader(<StatusBarSpace />), options: { gestureEnabled: false } },
  plain: withHeader(<ScreenHeader kind="plain" />),
  custom: withHeader(<ScreenHeader kind="custom" />),
  close: withHeader(<ScreenHeader leftButton={{ buttonType: NavButtonTypes.CLOSE }} />),
  /** Looks like "close", but goes back only one screen. */
  backAsClose: withHeader(<ScreenHeader leftButton={{ name: 'close' }} />),
}

export const slideFromSide: StackNavigationOptions = {
  headerShown: false,
  // Otherwise each card would render an empty header, and a browser would scroll the whole page.
  headerMode: 'float',
  // `ScreenFrame` has one. To see whether this one is transparent, the stack would need the library
  // that phones load only if it is used (`lazyColor.js`).
  cardStyle: { backgroundColor: undefined },
  animation: 'slide_from_right',
}

export const slideFromBottom: StackNavigationOptions = {
  ...slideFromSide,
  animation: 'slide_from_bottom',
  gestureEnabled: false,
}
