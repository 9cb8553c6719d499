/*
 * Updates the settings in an effect after the first render, so a component that reads the launch
 * count while rendering in that same pass still gets the number of earlier launches.
 */
import { useEffect } from 'react'

import { getIsOldDevice } from '@/core/utils/getIsOldDevice'
import { incrementEngagement, updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

/** Counts this launch and stores device information in the settings. */
export function useLaunchRecord() {
  const dispatch = useAppDispatch()

  useEffect(() => {
    dispatch(incrementEngagement())
    dispatch(updateAppSettingsAction({ showTutorial: false, isOldDevice: getIsOldDevice() }))
  }, [dispatch])
}
