import * as SplashScreen from 'expo-splash-screen'

import type { HideSplash } from './types'

export const hideSplash: HideSplash = () => SplashScreen.hide()
