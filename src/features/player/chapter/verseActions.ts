import type { AppThunk } from '@/core/thunkUtils'
import { vibrate } from '@/platform/haptics/haptics'

import { audioPlayer } from '../audioPlayer'
import { playerSeekTo } from '../playerActions'
import { getReaderFullChapterId } from '../playerSelectors'
import { getVerseTiming, type VerseTiming } from './playingVerse'

/** In seconds. A seek may end slightly before its target, which would be the previous verse. */
export const INTO_THE_VERSE = 0.1

let requested: { fullChapterId: string; verse: number } | undefined

const seekToVerse =
  ({ starts }: VerseTiming, verse: number): AppThunk<boolean> =>
  (dispatch) => {
    const found = starts.find((entry) => entry.verse === verse)
    if (found) dispatch(playerSeekTo(found.start + INTO_THE_VERSE))
    return Boolean(found)
  }

/** Applies a `selectVerse` that had to wait, or drops it if the reader has left that chapter. */
export const seekToSelectedVerse = (): AppThunk => (dispatch, getState) => {
  if (requested?.fullChapterId !== getReaderFullChapterId(getState())) requested = undefined
  const timing = getVerseTiming()
  if (!requested || timing?.fullChapterId !== requested.fullChapterId) return
  const { verse } = requested
  requested = undefined
  dispatch(seekToVerse(timing, verse))
}

/**
 * Moves the audio to a verse of the reader's chapter, as soon as track and timestamps are loaded.
 */
export const selectVerse =
  (verse: number): AppThunk =>
  (dispatch, getState) => {
    const fullChapterId = getReaderFullChapterId(getState())
    requested = fullChapterId ? { fullChapterId, verse } : undefined
    dispatch(seekToSelectedVerse())
  }

/** For a long press on a verse. Does nothing if the recording has no timestamps. */
export const playFromVerse =
  (verse: number): AppThunk =>
  (dispatch) => {
    const timing = getVerseTiming()
    if (!timing?.starts.length) return
    const wasFound = dispatch(seekToVerse(timing, verse))
    if (wasFound || !audioPlayer.isPlaying()) vibrate()
    audioPlayer.play()
  }
