import { useSyncExternalStore } from 'react'

import { dateToSecondsFromNow } from '@/core/utils/timeUtils'
import { getSleepTimeEnd } from '@/features/player/sleepTimer'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** Well below a second, so that the countdown skips none. */
const REFRESH_TIME = 250

function subscribeToClock(onTick: () => void) {
  const timer = setInterval(onTick, REFRESH_TIME)
  return () => clearInterval(timer)
}

/** The timer itself lives in the settings and the player: it runs on when the bar is gone. */
export function useSleepBar() {
  const dispatch = useAppDispatch()
  const end = useAppSelector(getSleepTimeEnd)
  const secondsLeft = useSyncExternalStore(subscribeToClock, () => dateToSecondsFromNow(end))

  /** 0 switches the timer off. */
  function setTimer(seconds: number) {
    dispatch(updateAppSettingsAction({ sleepTimeDate: seconds > 0 && Date.now() + seconds * 1000 }))
  }

  return { secondsLeft, setTimer }
}
