import { StatusBar } from 'expo-status-bar'
import { useEffect } from 'react'

import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { useTheme } from '@/theme/ThemeProvider'

/** Keeps the status bar and its stored setting in sync with the theme. */
export function AppStatusBar() {
  const dispatch = useAppDispatch()
  const { isLightMode } = useTheme()
  // Despite its name, the stored setting is true in light mode.
  const enableDarkMode = useAppSelector((state) => state.settings.enableDarkMode)

  useEffect(() => {
    if (enableDarkMode !== isLightMode) {
      dispatch(updateAppSettingsAction({ enableDarkMode: isLightMode }))
    }
  }, [dispatch, enableDarkMode, isLightMode])

  return <StatusBar style={isLightMode ? 'dark' : 'light'} animated />
}
