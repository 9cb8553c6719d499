import type { NavigationBar as ExpoNavigationBar } from 'expo-navigation-bar'
import type { StatusBarProps } from 'expo-status-bar'

// Browsers have neither bar. Expo's components would load much code only to render nothing.

export const StatusBar = (_props: StatusBarProps) => null

export const NavigationBar: typeof ExpoNavigationBar = Object.assign(() => null, {
  setStyle() {},
  setHidden() {},
})
