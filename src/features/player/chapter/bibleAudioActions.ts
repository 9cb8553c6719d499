import { action } from '@/core/actions'
import { DirectionTypes } from '@/core/appTypes'
import type { ChapterPlace } from '@/core/records/bible'
import type { AudioKind } from '@/core/records/chapter'
import type { PlayerTrack } from '@/core/records/player'
import type { AppThunk } from '@/core/thunkUtils'
import { buildFullChapterId } from '@/core/utils/bibleUtils'
import { setDetailBible } from '@/features/bible/locationActions'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { getHasConnection } from '@/store/shared/selectors'

import { audioPlayer } from '../audioPlayer'
import { addTracks, playerReset } from '../playerActions'
import { getReaderFullChapterId } from '../playerSelectors'
import { getIsChapterInReach, getUpcomingChapter } from './getUpcomingChapter'
import { getPlayingVerse } from './playingVerse'
import { selectVerse } from './verseActions'

/**
 * Opens a chapter in the reader, which the player follows. If the chapter's track is known, the player gets it
 * at once, since a phone may be playing it already.
 */
const openChapter =
  (place: ChapterPlace): AppThunk =>
  (dispatch, getState) => {
    dispatch(setDetailBible({ ...place, verse: 1 }))
    const track = audioPlayer.findFollowing(getReaderFullChapterId(getState()))
    if (track) void dispatch(addTracks({ tracks: [track] }))
  }

/**
 * Opens the next or previous chapter, and keeps playing. Returns false if there is none in reach.
 */
export const moveChapter =
  (direction: DirectionTypes): AppThunk<boolean> =>
  (dispatch, getState) => {
    const place = getUpcomingChapter(getState(), direction)
    const isInReach = place !== undefined && getIsChapterInReach(getState(), place)
    if (isInReach) dispatch(openChapter(place))
    else if (!getHasConnection(getState())) showNoConnectionDialog()
    return isInReach
  }

export const advanceAtChapterEnd = (): AppThunk => (dispatch, getState) => {
  const place = getUpcomingChapter(getState(), DirectionTypes.NEXT)
  if (!place) return
  // A known track is opened even without a connection: the player then waits for that.
  const { bibleId, bookId, chapter } = place
  const isKnown = audioPlayer.findFollowing(buildFullChapterId(bibleId, bookId, chapter))
  if (!isKnown && !getIsChapterInReach(getState(), place)) return
  const ended = audioPlayer.getQueue()
  dispatch(openChapter(place))
  // Without a track the player stays in the playing state, and cannot end this chapter again.
  if (audioPlayer.getQueue() === ended) audioPlayer.setQueue([])
}

/** The same recording continues at its position, another one at the same verse. */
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
  /** A new object when the user has chosen another recording, or when one has failed. */
  request: object
  title: string
  isLoading: boolean
  hasFailed: boolean
}

/** The kind of the recording in the player, and the `request` that led to it. */
let loaded: Pick<ChapterAudio, 'kind' | 'request'> | undefined

/** Loads the reader's chapter into the player, unless it is there already. */
const loadChapterTrack =
  ({ track, kind, request, title, isLoading, hasFailed }: ChapterAudio): AppThunk =>
  (dispatch, getState) => {
    const current = audioPlayer.getTrack()
    const id = getReaderFullChapterId(getState())

    if (current && current.id === id) {
      const isSameRecording = kind === loaded?.kind
      // If only the connection has changed, the current recording continues, maybe from its buffer.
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

    const isAwaited = !current && audioPlayer.getState() !== 'none'
    if (!hasFailed && (!isAwaited || getHasConnection(getState()))) return dispatch(playerReset())
    dispatch(action('PLAYER_TRACK_FAILED', { id, title }))
    if (isAwaited) audioPlayer.fail()
    else audioPlayer.reset()
  }

/** Makes the player follow the reader, with what is known about the chapter's audio so far. */
export const keepChapterTrack =
  (audio: ChapterAudio): AppThunk =>
  (dispatch, getState) => {
    const { shouldPlay } = getState().bibles.detail
    dispatch(loadChapterTrack(audio))

    const isSettled = audio.track || !audio.isLoading
    if (!shouldPlay || !isSettled) return
    if (audio.track || !audio.hasFailed) audioPlayer.play()
    // Otherwise the stored `shouldPlay` would start playback at the next launch.
    dispatch(setDetailBible({ shouldPlay: false }))
  }
