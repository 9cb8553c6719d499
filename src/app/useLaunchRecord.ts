import { useEffect } from 'react'

import { getIsOldDevice } from '@/core/utils/getIsOldDevice'
import { incrementEngagement, updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

/** Counts this launch and notes in the settings what it finds out about the device. */
export function useLaunchRecord() {
  const dispatch = useAppDispatch()

  useEffect(() => {
    dispatch(incrementEngagement())
    dispatch(updateAppSettingsAction({ showTutorial: false, isOldDevice: getIsOldDevice() }))
  }, [dispatch])
}
