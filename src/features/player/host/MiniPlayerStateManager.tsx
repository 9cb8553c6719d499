import { useEffect, useState } from 'react'

import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { useChapterTrack } from '../chapter/useChapterTrack'
import { initializeTrackPlayer } from '../playerActions'
import { getIsBibleMode } from '../playerSelectors'
import { getSleepTimeEnd, startSleepTimer } from '../sleepTimer'
import { useIsPlaying, usePlaybackState } from '../usePlayback'
import { connectPlayer } from './connectPlayer'
import { FollowingChapters } from './FollowingChapters'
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
  const followsReader = isRestored && isBibleMode
  useChapterTrack(followsReader)
  usePoorConnectionNotice(usePlaybackState() === 'playing')

  return useIsPlaying() && followsReader && <FollowingChapters />
}
