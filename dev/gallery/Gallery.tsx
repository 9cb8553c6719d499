import { DefaultTheme, NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import type { ComponentType } from 'react'
import { ScrollView } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'
import { AppColumn } from '@/components/AppColumn'
import { GlobalDialog } from '@/components/overlays/GlobalDialog'
import { Text } from '@/components/Text'
import { isRTL } from '@/platform/direction/direction'
import type { AppStore } from '@/store/shared/storeHooks'
import { ThemeProvider } from '@/theme/ThemeProvider'

/** Metro's way to import every file that matches a pattern. */
declare const require: {
  context(
    folder: string,
    deep: boolean,
    pattern: RegExp,
  ): { (file: string): { default: ComponentType }; keys(): string[] }
}

const pages = require.context('.', false, /\.gallery\.tsx$/)
const nameOf = (file: string) => file.slice('./'.length, -'.gallery.tsx'.length)

const Stack = createStackNavigator()
const screenOptions = { headerShown: false, cardStyle: { flex: 1 } }
const seeThrough = {
  ...DefaultTheme,
  colors: { ...DefaultTheme.colors, background: 'transparent' },
}

export function Gallery({ store, query }: { store: AppStore; query: URLSearchParams }) {
  const file = pages.keys().find((key) => nameOf(key) === query.get('page'))
  const Page = file && pages(file).default

  return (
    <Provider store={store}>
      <ThemeProvider>
        <GestureHandlerRootView>
          <AppColumn>
            <SafeAreaProvider>
              <NavigationContainer theme={seeThrough} direction={isRTL() ? 'rtl' : 'ltr'}>
                <Stack.Navigator screenOptions={screenOptions}>
                  <Stack.Screen name="Gallery">
                    {() => (Page ? <Page /> : <Contents query={query} />)}
                  </Stack.Screen>
                </Stack.Navigator>
              </NavigationContainer>
              <GlobalDialog />
            </SafeAreaProvider>
          </AppColumn>
        </GestureHandlerRootView>
      </ThemeProvider>
    </Provider>
  )
}

function Contents({ query }: { query: URLSearchParams }) {
  function open(page: string) {
    location.search = new URLSearchParams({ ...Object.fromEntries(query), page }).toString()
  }

  return (
    <ScrollView contentContainerStyle={{ padding: 24, gap: 24 }}>
      {pages
        .keys()
        .map(nameOf)
        .map((name) => (
          <Text key={name} role="link" onPress={() => open(name)}>
            {name}
          </Text>
        ))}
    </ScrollView>
  )
}
