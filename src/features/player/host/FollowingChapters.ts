import { useEffect } from 'react'
import { shallowEqual } from 'react-redux'

import { DirectionTypes } from '@/core/appTypes'
import type { ChapterPlace } from '@/core/records/bible'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppSelector } from '@/store/shared/storeHooks'

import { audioPlayer } from '../audioPlayer'
import { getUpcomingChapter } from '../chapter/getUpcomingChapter'
import { useChapterAudio } from '../chapter/useChapterAudio'

function useNextChapter(from?: ChapterPlace) {
  const place = useAppSelector(
    (state) => getUpcomingChapter(state, DirectionTypes.NEXT, from),
    shallowEqual,
  )
  return { place, track: useChapterAudio(place).track }
}

/**
 * Finds the audio of the next two chapters while one plays. So they start without a pause, on a phone even
 * while the app is frozen.
 */
export function FollowingChapters() {
  const { isConnected } = useHasConnection()
  const { place, track: next } = useNextChapter()
  const { track: second } = useNextChapter(place)
  useEffect(() => {
    // Without a connection the known tracks stay, since it may be back when they are due.
    if (next) audioPlayer.setFollowing(second ? [next, second] : [next])
    else if (isConnected) audioPlayer.setFollowing([])
  }, [next, second, isConnected])
  useEffect(() => () => audioPlayer.setFollowing([]), [])
  return null
}
