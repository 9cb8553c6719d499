import { action } from '@/core/actions'
import { DirectionTypes } from '@/core/appTypes'
import type { AudioKind } from '@/core/records/chapter'
import type { PlayerTrack } from '@/core/records/player'
import type { AppThunk } from '@/core/thunkUtils'
import { setDetailBible } from '@/features/bible/locationActions'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { getHasConnection } from '@/store/shared/selectors'

import { audioPlayer } from '../audioPlayer'
import { addTracks, playerReset } from '../playerActions'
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
    } else if (!getHasConnection(getState())) showNoConnectionDialog()
  }

export const advanceAtChapterEnd = (): AppThunk => (dispatch, getState) => {
  const place = getUpcomingChapter(getState(), DirectionTypes.NEXT)
  if (!place || !getIsChapterInReach(getState(), place)) return
  // A player without a track stays in the playing state, and cannot end a second time.
  audioPlayer.setQueue([])
  dispatch(setDetailBible({ ...place, verse: 1 }))
}

/** The same recording from another source resumes at its position, another one at the verse. */
const changeSource =
  (track: PlayerTrack, isSameRecording: boolean): AppThunk =>
  (dispatch) => {
    const verse = getPlayingVerse()
    const elapsedTime = audioPlayer.getProgress().position
    void dispatch(addTracks({ tracks: [{ ...track, elapsedTime }] }))
    if (verse > 0 && !isSameRecording) dispatch(selectVerse(verse))
  }

interface ChapterAudio {
  track: PlayerTrack | undefined
  kind: AudioKind | undefined
  /** Another object whenever the user, or a failure, has called for another recording. */
  request: object
  title: string
  isLoading: boolean
  hasFailed: boolean
}

/** Which of the chapter's recordings is in the player, and the request that it was chosen for. */
let loaded: Pick<ChapterAudio, 'kind' | 'request'> | undefined

/** Replaces the player's track, unless it is the reader's chapter already. */
const loadChapterTrack =
  ({ track, kind, request, title, isLoading, hasFailed }: ChapterAudio): AppThunk =>
  (dispatch, getState) => {
    const current = audioPlayer.getTrack()
    const id = getReaderFullChapterId(getState())

    if (current && current.id === id) {
      const isSameRecording = kind === loaded?.kind
      // When only the connection has changed, what plays goes on, if need be from its buffer.
      if (!track || (!isSameRecording && request === loaded?.request)) return
      loaded = { kind, request }
      if (track.url !== current.url) dispatch(changeSource(track, isSameRecording))
      return
    }
    if (track) {
      loaded = { kind, request }
      return void dispatch(addTracks({ tracks: [track] }))
    }
    if (isLoading) return current && audioPlayer.setQueue([])
    if (!getState().player.currentTrack.id) return
    if (hasFailed) dispatch(action('PLAYER_TRACK_FAILED', { id, title }))
    else dispatch(playerReset())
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
