import { action } from '@/core/actions'
import { AudioSourceTypes } from '@/core/appTypes'
import type { PlayerTrack } from '@/core/records/player'
import { type AppThunk, createThunk, type ThunkContext } from '@/core/thunkUtils'

import { audioPlayer } from './audioPlayer'
import { renewStream } from './playlist/playlistTracks'
import { readPosition } from './tracks/savedPositions'

/** Stops playback and empties the queue. In Bible mode the reader's chapter then loads again. */
export const setPlayerMode =
  ({ mode }: { mode: AudioSourceTypes }): AppThunk =>
  (dispatch) => {
    audioPlayer.reset()
    dispatch(action('PLAYER_SET_MODE', { mode }))
  }

/** Removes a playlist or plan day from the player, which then loads the reader's chapter. */
export const playerReset = () => setPlayerMode({ mode: AudioSourceTypes.BIBLE })

export const playerSeekTo =
  (position: number): AppThunk =>
  (dispatch) => {
    dispatch(action('PLAYER_SEEK_TO', { position }))
    audioPlayer.seek(position)
  }

const returnToChapter = (_params: unknown, _error: unknown, { dispatch }: ThunkContext) =>
  dispatch(playerReset())

interface AddTracksParams {
  tracks: PlayerTrack[]
  /** Not needed if the player is playing already: it continues with the new tracks. */
  shouldPlay?: boolean
}

/** Replaces the queue, and starts at the first track's `elapsedTime`. */
export const addTracks = createThunk({
  onStart({ tracks, shouldPlay }: AddTracksParams) {
    audioPlayer.setQueue(tracks, { position: tracks[0]?.elapsedTime })
    if (shouldPlay) audioPlayer.play()
  },
  actions: [
    () => action('PLAYER_ADD_TRACKS_START'),
    (_, { tracks }) => action('PLAYER_ADD_TRACKS_SUCCESS', { queue: tracks }),
    (error) => action('PLAYER_ADD_TRACKS_FAILED', { error }),
  ],
  onFail: returnToChapter,
})

/** Restores the previous launch's queue into the audio player, paused at the saved position. */
export const initializeTrackPlayer = createThunk({
  async onStart(_: void, { getState }) {
    const { queue, currentTrack, mode } = getState().player
    const index = queue.findIndex(({ id }) => id === currentTrack.id)
    const saved = await readPosition(mode, currentTrack.id)
    // A link may have started something else in the meantime.
    if (queue !== getState().player.queue) return
    const isChapter = mode === AudioSourceTypes.BIBLE
    audioPlayer.setQueue(isChapter ? queue : queue.map(renewStream), {
      index: Math.max(index, 0),
      position: saved ?? currentTrack.elapsedTime,
    })
  },
  actions: [
    () => action('INITIALIZE_PLAYER_START'),
    () => action('INITIALIZE_PLAYER_SUCCESS'),
    (error) => action('INITIALIZE_PLAYER_FAILED', { error }),
  ],
  onFail: returnToChapter,
})
