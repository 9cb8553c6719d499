import { useEffect } from 'react'

import { SystemBars } from '@/components/SystemBars'
import { isAndroid } from '@/platform/os/os'
import { NavigationBar } from '@/platform/systemBars/systemBars'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { useTheme } from '@/theme/ThemeProvider'

/** Keeps the system's bars and the stored setting in sync with the theme. */
export function AppSystemBars() {
  const dispatch = useAppDispatch()
  const { isLightMode } = useTheme()
  const setting = useAppSelector((state) => state.settings.isLightMode)

  useEffect(() => {
    if (setting !== isLightMode) dispatch(updateAppSettingsAction({ isLightMode }))
  }, [dispatch, setting, isLightMode])

  // Android closes the window, but not the app, if the user leaves while it plays. The next window
  // starts with light icons (app.json), and expo-navigation-bar skips a style that it set before.
  useEffect(() => () => void (isAndroid && NavigationBar.setStyle('light')), [])

  return <SystemBars style={isLightMode ? 'dark' : 'light'} />
}
