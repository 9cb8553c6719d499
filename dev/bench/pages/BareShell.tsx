import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { configureStore } from '@reduxjs/toolkit'
import type { ComponentType } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'

const store = configureStore({
  reducer: (state: object = {}) => state,
})
const Stack = createStackNavigator()
const Tabs = createBottomTabNavigator()

/** The libraries and providers that the app's first screen depends on, without the app. */
export function BareShell({ screen }: { screen: ComponentType }) {
  return (
    <Provider store={store}>
      <SafeAreaProvider>
        <NavigationContainer>
          <Stack.Navigator screenOptions={{ headerShown: false, cardStyle: { flex: 1 } }}>
            <Stack.Screen name="tabs">
              {() => (
                <Tabs.Navigator>
                  <Tabs.Screen name="home" component={screen} />
                </Tabs.Navigator>
              )}
            </Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>
  )
}
