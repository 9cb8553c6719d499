import { useEffect } from 'react'
import { shallowEqual } from 'react-redux'

import { DirectionTypes } from '@/core/appTypes'
import type { ChapterPlace } from '@/core/records/bible'
import { buildFullChapterId } from '@/core/utils/bibleUtils'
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
  const { place, track: next } = useNextChapter()
  const { track: second } = useNextChapter(place)
  const id = place && buildFullChapterId(place.bibleId, place.bookId, place.chapter)
  useEffect(() => {
    if (next) audioPlayer.setFollowing(second ? [next, second] : [next])
    // Without a connection the known tracks stay, since it may be back when they are due.
    else if (!audioPlayer.findFollowing(id)) audioPlayer.setFollowing([])
  }, [next, second, id])
  return null
}
