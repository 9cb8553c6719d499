import { useEffect, useState } from 'react'

import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { useChapterTrack } from '../chapter/useChapterTrack'
import { initializeTrackPlayer } from '../playerActions'
import { getIsBibleMode } from '../playerSelectors'
import { getSleepTimeEnd, startSleepTimer } from '../sleepTimer'
import { usePlaybackState } from '../usePlayback'
import { connectPlayer } from './connectPlayer'
import { usePoorConnectionNotice } from './usePoorConnectionNotice'

/** Runs all of the player's effects. Mounted once for the whole app. */
export function MiniPlayerStateManager() {
  const store = useAppStore()
  const [isRestored, setIsRestored] = useState(false)
  const isBibleMode = useAppSelector(getIsBibleMode)
  const sleepTimeEnd = useAppSelector(getSleepTimeEnd)

  useEffect(() => {
    const disconnect = connectPlayer(store)
    void store.dispatch(initializeTrackPlayer()).then(() => setIsRestored(true))
    return disconnect
  }, [store])

  useEffect(() => startSleepTimer(sleepTimeEnd), [sleepTimeEnd])
  useChapterTrack(isRestored && isBibleMode)
  usePoorConnectionNotice(usePlaybackState() === 'playing')

  return null
}
