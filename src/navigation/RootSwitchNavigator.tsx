import { useEffect } from 'react'

import { Routes } from '@/core/routes'

import { AuthStackNavigator } from './AuthStackNavigator'
import { lazyScreen, preloadScreens } from './lazyScreen'
import { Stack } from './stack'

const AppStackNavigator = lazyScreen(() => import('./AppStackNavigator'), 'AppStackNavigator')

/** Shows either the sign-in branch or the app; switching to one unmounts the other. */
export function RootSwitchNavigator() {
  useEffect(() => void preloadScreens(AppStackNavigator), [])

  return (
    <Stack.Navigator
      initialRouteName={Routes.SWITCH_AUTH}
      screenOptions={{ headerShown: false, animation: 'none', cardStyle: { flex: 1 } }}
      UNSTABLE_router={(router) => ({
        getStateForAction(...args) {
          const state = router.getStateForAction(...args)
          if (state?.stale !== false || state.routes.length === 1) return state
          return { ...state, index: 0, routes: state.routes.slice(-1) }
        },
      })}
    >
      <Stack.Screen name={Routes.SWITCH_AUTH} component={AuthStackNavigator} />
      <Stack.Screen name={Routes.SWITCH_APP} component={AppStackNavigator} />
    </Stack.Navigator>
  )
}
