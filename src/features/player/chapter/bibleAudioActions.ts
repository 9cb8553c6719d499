import { action } from '@/core/actions'
import { DirectionTypes } from '@/core/appTypes'
import type { PlayerTrack } from '@/core/records/player'
import type { AppThunk } from '@/core/thunkUtils'
import { setDetailBible } from '@/features/bible/locationActions'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { getIsConnected } from '@/store/shared/selectors'

import { audioPlayer } from '../audioPlayer'
import { addTracks, resetPlayerState } from '../playerActions'
import { getReaderFullChapterId } from '../playerSelectors'
import { getIsChapterInReach, getUpcomingChapter } from './getUpcomingChapter'
import { getPlayingVerse } from './playingVerse'
import { selectVerse } from './verseActions'

/** Moves the reader by one chapter; the track follows, and plays if the last one did. */
export const moveChapter =
  (direction: DirectionTypes): AppThunk =>
  (dispatch, getState) => {
    const place = getUpcomingChapter(getState(), direction)
    if (place && getIsChapterInReach(getState(), place)) {
      dispatch(setDetailBible({ ...place, verse: 1 }))
    } else if (!getIsConnected(getState())) showNoConnectionDialog()
  }

export const advanceAtChapterEnd = (): AppThunk => (dispatch, getState) => {
  const place = getUpcomingChapter(getState(), DirectionTypes.NEXT)
  if (!place || !getIsChapterInReach(getState(), place)) return
  // A player without a track stays in the playing state, and cannot end a second time.
  audioPlayer.setQueue([])
  dispatch(setDetailBible({ ...place, verse: 1 }))
}

/**
 * The same chapter from another source resumes at its position; another recording resumes at the
 * verse.
 */
const changeRecording =
  (track: PlayerTrack, current: PlayerTrack): AppThunk =>
  (dispatch) => {
    const verse = getPlayingVerse()
    const elapsedTime = audioPlayer.getProgress().position
    void dispatch(addTracks({ tracks: [{ ...track, elapsedTime }] }))
    if (verse > 0 && track.filesetId !== current.filesetId) dispatch(selectVerse(verse))
  }

interface ChapterAudio {
  track: PlayerTrack | undefined
  title: string
  isLoading: boolean
  hasFailed: boolean
}

/** Replaces the player's track, unless it is the reader's chapter already. */
const loadChapterTrack =
  ({ track, title, isLoading, hasFailed }: ChapterAudio): AppThunk =>
  (dispatch, getState) => {
    const current = audioPlayer.getTrack()
    const id = getReaderFullChapterId(getState())

    if (current && current.id === id) {
      // Without a track to compare, as when the connection is lost, what is buffered plays on.
      if (track && track.url !== current.url) dispatch(changeRecording(track, current))
      return
    }
    if (track) return void dispatch(addTracks({ tracks: [track] }))
    if (isLoading) return current && audioPlayer.setQueue([])
    if (!getState().player.currentTrack.id) return
    if (hasFailed) dispatch(action('PLAYER_TRACK_FAILED', { id, title }))
    else dispatch(resetPlayerState())
  }

/** Keeps the reader's chapter in the player, given what is known of its audio so far. */
export const keepChapterTrack =
  (audio: ChapterAudio): AppThunk =>
  (dispatch, getState) => {
    const { shouldPlay } = getState().bibles.detail
    dispatch(loadChapterTrack(audio))

    const isSettled = audio.track || !audio.isLoading
    if (!shouldPlay || !isSettled) return
    if (audio.track || !audio.hasFailed) audioPlayer.play()
    // Otherwise the stored playing state would start playback at the next launch.
    dispatch(setDetailBible({ shouldPlay: false }))
  }
