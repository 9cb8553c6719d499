/*
 * Hands the system bars a style opposite to the theme and copies the theme's `isLightMode` into
 * the stored settings. The theme is the source: the setting is only compared and overwritten here.
 */
import { useEffect } from 'react'

import { SystemBars } from '@/components/SystemBars'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { useTheme } from '@/theme/ThemeProvider'

/** Keeps the system's bars and the stored setting in sync with the theme. */
export function AppSystemBars() {
  const dispatch = useAppDispatch()
  const { isLightMode } = useTheme()
  const setting = useAppSelector((state) => state.settings.isLightMode)

  useEffect(() => {
    // Once the store holds the same value, the effect's next run dispatches nothing.
    if (setting !== isLightMode) dispatch(updateAppSettingsAction({ isLightMode }))
  }, [dispatch, setting, isLightMode])

  return <SystemBars style={isLightMode ? 'dark' : 'light'} />
}
