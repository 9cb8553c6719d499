import { action } from '@/core/actions'
import type { AppThunk } from '@/core/thunkUtils'
import { setI18nConfig } from '@/i18n/i18nConfig'
import type { LocaleKey } from '@/i18n/translationInfo'

import type { AppSettings } from './settingsSlice'

export const updateAppSettingsAction = (newSettings: Partial<AppSettings>) =>
  action('UPDATE_APP_SETTINGS', { newSettings })

export const incrementEngagement = () => action('INCREMENT_ENGAGEMENT')

export const clearEngagement = () => action('CLEAR_ENGAGEMENT')

export const handleRateAppShow = (version: string) => action('HANDLE_RATE_APP_SHOW', { version })

/** Shows the interface in the chosen language; without one, in the stored or the device's. */
export const applyLanguage =
  (chosen?: LocaleKey): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const stored = getState().settings.userSetLanguage
    const shown = await setI18nConfig(chosen ?? stored, { mustLoad: chosen !== undefined })
    // Another language may have been chosen while this one was loading.
    const isShown = shown.locale === chosen
    dispatch(action('SET_LANGUAGE', { ...shown, chosen: isShown ? chosen : undefined }))
  }
