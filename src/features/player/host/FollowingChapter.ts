/*
 * Finds the chapter after the current one and hands its track to `audioPlayer`, without rendering
 * anything.
 */
import { useEffect } from 'react'
import { shallowEqual } from 'react-redux'

import { DirectionTypes } from '@/core/appTypes'
import { useAppSelector } from '@/store/shared/storeHooks'

import { audioPlayer } from '../audioPlayer'
import { getUpcomingChapter } from '../chapter/getUpcomingChapter'
import { useChapterAudio } from '../chapter/useChapterAudio'

/** Prefetches the next chapter while one plays, so that it starts without a pause. */
export function FollowingChapter() {
  // Compared by its fields, so that an equal place in a new object causes no render.
  const place = useAppSelector(
    (state) => getUpcomingChapter(state, DirectionTypes.NEXT),
    shallowEqual,
  )
  const { track } = useChapterAudio(place)
  // The cleanup withdraws the old track before a new one is set, and on unmounting.
  useEffect(() => {
    audioPlayer.setFollowing(track)
    return () => audioPlayer.setFollowing(undefined)
  }, [track])
  return null
}
