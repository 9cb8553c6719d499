import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { getFocusedRouteNameFromRoute, useIsFocused } from '@react-navigation/native'
import { useMemo } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { IconName } from '@/components/Icon'
import { NavIcon } from '@/components/header/NavIcon'
import { Routes, type RouteParams } from '@/core/routes'
import { translateText } from '@/i18n/translate'
import { NavigationBar } from '@/platform/systemBars/systemBars'
import { layout } from '@/theme/layout'
import { darkTheme } from '@/theme/palettes'
import { useSharedStyles } from '@/theme/sharedStyles'

import { AccountStack } from './AccountStack'
import { DiscoverNavigator } from './DiscoverNavigator'
import { MyBibleNavigator } from './MyBibleNavigator'
import { MyLibraryStack } from './MyLibraryStack'

const Tabs = createBottomTabNavigator<RouteParams>()

const tabIcon = (name: IconName) =>
  function renderIcon({ color }: { color: string }) {
    return <NavIcon name={name} color={color} />
  }

const HIDDEN = { display: 'none' } as const

const tabs = [
  {
    name: Routes.TABS_DISCOVER,
    stack: DiscoverNavigator,
    first: Routes.DISCOVER,
    icon: tabIcon('home'),
    label: 'discover',
    testID: 'tab-discover',
  },
  {
    name: Routes.TABS_BIBLE,
    stack: MyBibleNavigator,
    first: Routes.MY_BIBLE,
    icon: tabIcon('book-open-page-variant'),
    label: 'myBible',
    testID: 'tab-bible',
  },
  {
    name: Routes.TABS_LIBRARY,
    stack: MyLibraryStack,
    first: Routes.MY_LIBRARY,
    icon: tabIcon('book-multiple'),
    label: 'myLibrary',
    testID: 'tab-library',
  },
  {
    name: Routes.TABS_ACCOUNT,
    stack: AccountStack,
    first: Routes.ACCOUNT,
    icon: tabIcon('account'),
    label: 'myAccount',
    testID: 'tab-account',
  },
] as const

/** Android's navigation buttons lie on the tab bar, which is dark in both themes. */
function LightButtons() {
  return useIsFocused() && <NavigationBar style="light" />
}
const renderBarBackground = () => <LightButtons />

export function TabbedAppNavigator() {
  const shared = useSharedStyles()
  const { bottom } = useSafeAreaInsets()
  // The options are evaluated at each step inside a tab, and only changed values re-render the bar.
  const bar = useMemo(
    () => [shared.tabBar, { height: layout.TAB_BAR_HEIGHT + bottom }],
    [shared, bottom],
  )

  return (
    <Tabs.Navigator
      screenOptions={{
        headerShown: false,
        sceneStyle: shared.pageBackground,
        tabBarShowLabel: false,
        tabBarIconStyle: { flex: 1 },
        // The bar is dark in both themes; light mode's text colour would be invisible on it.
        tabBarActiveTintColor: darkTheme.white,
        tabBarInactiveTintColor: darkTheme.muted,
      }}
    >
      {tabs.map(({ name, stack, first, icon, label, testID }) => (
        <Tabs.Screen
          key={name}
          name={name}
          component={stack}
          options={({ route }) => {
            const isBarShown = (getFocusedRouteNameFromRoute(route) ?? first) === first
            return {
              tabBarIcon: icon,
              tabBarAccessibilityLabel: translateText(label),
              tabBarButtonTestID: testID,
              tabBarStyle: isBarShown ? bar : HIDDEN,
              tabBarBackground: isBarShown ? renderBarBackground : undefined,
            }
          }}
        />
      ))}
    </Tabs.Navigator>
  )
}
