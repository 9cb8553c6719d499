import { useDeferredValue, useEffect, useLayoutEffect, useMemo } from 'react'
import { shallowEqual } from 'react-redux'

import { DirectionTypes } from '@/core/appTypes'
import { getReaderLocation } from '@/features/bible/bibleSelectors'
import { useGetChapterTimestamps } from '@/features/bible/content/chapterContentHooks'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { audioPlayer } from '../audioPlayer'
import { type Recording, toVerseStarts } from '../tracks/recordings'
import { useIsPlaying } from '../usePlayback'
import { keepChapterTrack } from './bibleAudioActions'
import { getUpcomingChapter } from './getUpcomingChapter'
import { setVerseTiming } from './playingVerse'
import { useBibleAudioHooks } from './useBibleAudioHooks'
import { seekToSelectedVerse } from './verseActions'

/** Undefined while they load. */
function useVerseStarts(recording: Recording | undefined, bookId: string, chapter: number) {
  const stored = recording?.verseStarts
  const filesetId = stored ? undefined : recording?.fileset.id
  const { timestamps, isLoading } = useGetChapterTimestamps({ filesetId, bookId, chapter })
  return useMemo(
    () => stored ?? (isLoading ? undefined : toVerseStarts(timestamps ?? [])),
    [stored, isLoading, timestamps],
  )
}

/** While a chapter plays the next one is prefetched, so that it follows without a wait. */
function useFollowingChapter(isEnabled: boolean) {
  const isWanted = useIsPlaying() && isEnabled
  const place = useAppSelector(
    (state) => (isWanted ? getUpcomingChapter(state, DirectionTypes.NEXT) : undefined),
    shallowEqual,
  )
  const { track } = useBibleAudioHooks(place, { suppressDialog: true })
  useEffect(() => audioPlayer.setFollowing(track), [track])
}

/** Keeps the reader's chapter in the player, and tells `playingVerse` where its verses begin. */
export function useChapterTrack(isEnabled: boolean) {
  const dispatch = useAppDispatch()
  const { bibleId, bookId, chapter, shouldPlay } = useAppSelector(getReaderLocation)
  const currentTrackId = useAppSelector(({ player }) => player.currentTrack.id)
  const place = useMemo(
    () => (isEnabled && bibleId ? { bibleId, bookId, chapter } : undefined),
    [isEnabled, bibleId, bookId, chapter],
  )
  const { audioChapter, track, title, hasFailed, ...lookUp } = useBibleAudioHooks(place)
  // The first render for a chapter still sees an earlier failure, which is about to be retried.
  const isNewPlace = useDeferredValue(place) !== place
  const isLoading = lookUp.isLoading || (hasFailed && isNewPlace)
  const starts = useVerseStarts(audioChapter, bookId, chapter)

  // Before paint, so that a new chapter never shows the last one's playing verse.
  useLayoutEffect(() => {
    if (!place) return
    dispatch(keepChapterTrack({ track, title, isLoading, hasFailed }))
    if (track && starts) setVerseTiming({ fullChapterId: track.id, url: track.url, starts })
    dispatch(seekToSelectedVerse())
  }, [dispatch, place, track, title, isLoading, hasFailed, starts, shouldPlay, currentTrackId])

  useFollowingChapter(isEnabled)
}
