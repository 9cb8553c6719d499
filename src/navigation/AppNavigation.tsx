import { DefaultTheme, NavigationContainer } from '@react-navigation/native'
import { useEffect, useMemo } from 'react'

import { navigationRef } from '@/core/navigationRef'
import { browserHistory } from '@/platform/browserHistory/browserHistory'
import { isRTL } from '@/platform/direction/direction'
import { useAppStore } from '@/store/shared/storeHooks'
import { useTheme } from '@/theme/ThemeProvider'

import { useLocale } from './followLanguage'
import { getBackDepth } from './getBackDepth'
import { onNavigationStateChange } from './onNavigationStateChange'
import { RootSwitchNavigator } from './RootSwitchNavigator'
import { SlideShield } from './SlideShield'

function followBackButton() {
  return browserHistory.follow({
    getDepth: () => (navigationRef.isReady() ? getBackDepth(navigationRef.getRootState()) : 0),
    goBack: () => navigationRef.canGoBack() && navigationRef.goBack(),
    subscribe: (listener) => navigationRef.addListener('state', listener),
  })
}

export function AppNavigation() {
  const store = useAppStore()
  const { theme: colors, isLightMode } = useTheme()
  const locale = useLocale()
  const theme = useMemo(
    () => ({
      ...DefaultTheme,
      dark: !isLightMode,
      colors: { ...DefaultTheme.colors, background: colors.page, text: colors.text },
      // A new theme makes every navigator evaluate its options again, labels and titles included.
      locale,
    }),
    [colors, isLightMode, locale],
  )

  useEffect(followBackButton, [])

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      direction={isRTL() ? 'rtl' : 'ltr'}
      documentTitle={{ enabled: false }}
      onStateChange={() => onNavigationStateChange(navigationRef.getCurrentRoute(), store)}
    >
      <RootSwitchNavigator />
      <SlideShield />
    </NavigationContainer>
  )
}
