import { Routes } from '@/core/routes'

import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

export function AuthStackNavigator() {
  return (
    <Stack.Navigator initialRouteName={Routes.INITIAL} screenOptions={slideFromSide}>
      <Stack.Screen
        name={Routes.INITIAL}
        component={screens.InitialView}
        {...headers.none}
        options={{ gestureEnabled: false }}
      />
      <Stack.Screen
        name={Routes.AUTH}
        component={screens.Auth}
        options={{ gestureEnabled: false }}
      />
    </Stack.Navigator>
  )
}
