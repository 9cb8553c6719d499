import type { StackNavigationProp, StackScreenProps } from '@react-navigation/stack'

import type { RouteName, RouteParams } from './routes'

/** A screen's props. One that serves several routes names them all: `ScreenProps<'A' | 'B'>`. */
export type ScreenProps<Name extends RouteName = RouteName> = StackScreenProps<RouteParams, Name>

/** For `useNavigation<ScreenNavigation>()`, where `popTo` or `replace` is needed. */
export type ScreenNavigation = StackNavigationProp<RouteParams>

declare global {
  // eslint-disable-next-line @typescript-eslint/no-namespace -- where `useNavigation` looks for the routes
  namespace ReactNavigation {
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- only interfaces merge
    interface RootParamList extends RouteParams {}
  }
}
