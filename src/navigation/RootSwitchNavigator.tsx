import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native'
import { type ComponentType, type ReactNode, useEffect } from 'react'

import { type RouteName, Routes } from '@/core/routes'

import { AuthStackNavigator } from './AuthStackNavigator'
import { lazyScreen, preloadScreens } from './lazyScreen'

const AppStackNavigator = lazyScreen(() => import('./AppStackNavigator'), 'AppStackNavigator')

interface SwitchProps {
  initialRouteName: RouteName
  children: ReactNode
}

/** Renders only the screen. A `Stack` would add a card that re-renders at each navigation. */
function SwitchNavigator(props: SwitchProps) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props)
  const { key } = state.routes[state.index] ?? {}
  return render(key && descriptors[key]?.render())
}

const Switch = createNavigatorFactory(SwitchNavigator)() as unknown as {
  Navigator: ComponentType<SwitchProps>
  Screen: ComponentType<{ name: RouteName; component: ComponentType }>
}

/** Shows either the sign-in branch or the app; switching to one unmounts the other. */
export function RootSwitchNavigator() {
  useEffect(() => void preloadScreens(AppStackNavigator), [])

  return (
    <Switch.Navigator initialRouteName={Routes.SWITCH_AUTH}>
      <Switch.Screen name={Routes.SWITCH_AUTH} component={AuthStackNavigator} />
      <Switch.Screen name={Routes.SWITCH_APP} component={AppStackNavigator} />
    </Switch.Navigator>
  )
}
