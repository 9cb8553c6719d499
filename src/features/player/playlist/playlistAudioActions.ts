import { action } from '@/core/actions'
import { AudioSourceTypes, DirectionTypes, type PlanPlaylistReaderTypes } from '@/core/appTypes'
import type { SkipData } from '@/core/records/player'
import { type AppThunk, createThunk } from '@/core/thunkUtils'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { toLocalPath } from '@/platform/audio/localUrl'
import type { RootState } from '@/store/rootState'
import { getHasConnection } from '@/store/shared/selectors'

import { audioPlayer } from '../audioPlayer'
import { playerReset, playerSeekTo, setPlayerMode } from '../playerActions'
import { getIsBibleMode } from '../playerSelectors'
import { generateTracksArray, withCurrentSource } from './playlistTracks'

interface PlaylistStart extends SkipData {
  playlistType?: PlanPlaylistReaderTypes
  shouldPlay?: boolean
  /** Called once the queue is set. */
  onPlaylistStart?: () => void
}

function findSource({ plans, playlists }: RootState, source: SkipData) {
  const { planId, planPlaylistId, playlistId } = source
  if (!planId) return { playlist: playlists.USER.playlists.find(({ id }) => id === playlistId) }
  const plan = plans.USER.plans.find(({ id }) => id === planId)
  return { plan, playlist: plan?.days.find((day) => day.playlistId === planPlaylistId)?.playlist }
}

/** Replaces the queue by a playlist or a plan day, and starts at the given item. */
export const startPlaylistItems = createThunk({
  async onStart(params: PlaylistStart, { dispatch, getState }) {
    const { playlistType: mode = AudioSourceTypes.PLAYLIST, playlistItem, shouldPlay } = params
    const last = { id: audioPlayer.getTrack()?.id, ...audioPlayer.getProgress() }
    dispatch(setPlayerMode({ mode }))

    const state = getState()
    const { plan, playlist } = findSource(state, params)
    if (params.planId && !plan) throw new Error("The plan is not one of the user's")
    const { verses } = state.downloads
    const queue = playlist
      ? await generateTracksArray({ playlist, plan, verses, isConnected: getHasConnection(state) })
      : []
    // Every start and every change of mode creates a new queue.
    if (getState().player.queue !== state.player.queue) {
      throw new Error('The player has gone on to something else')
    }

    const index = playlistItem ? queue.findIndex(({ id }) => id === playlistItem.id) : 0
    const first = Math.max(index, 0)
    const track = queue[first]
    // The queue is also created again because it has changed, while its passage plays.
    const position = track?.id === last.id ? last.position : track?.elapsedTime
    audioPlayer.setQueue(queue, { index: first, position })
    if (shouldPlay && index >= 0) audioPlayer.play()
    return queue
  },
  actions: [
    () => action('PLAYER_PLAYLIST_START'),
    (queue, { planId, planPlaylistId, playlistId, playlistItem }) =>
      action('PLAYER_PLAYLIST_SUCCESS', {
        queue,
        planId,
        planPlaylistId,
        playlistId: planId ? null : playlistId,
        playlistItem: playlistItem && { id: playlistItem.id },
      }),
    (error) => action('PLAYER_PLAYLIST_FAILED', { error }),
  ],
  onSuccess: ({ onPlaylistStart }) => onPlaylistStart?.(),
})

/** Switches passages in the queue to their download, or back to the stream if it was deleted. */
export const updateTrackSources = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { verses } = getState().downloads
  const before = audioPlayer.getQueue()
  const queue = await Promise.all(before.map((track) => withCurrentSource(track, verses)))
  const isOvertaken = before !== audioPlayer.getQueue() || verses !== getState().downloads.verses
  if (isOvertaken || queue.every((track, index) => track === before[index])) return
  audioPlayer.replaceTracks(queue)
  dispatch(action('PLAYER_UPDATE_QUEUE', { queue }))
}

/**
 * Call this when a passage has failed. If the platform has no recording of it, the next passage plays. After a
 * lost connection or a fault of the platform, the passage stays.
 */
export const skipMissingRecording =
  (): AppThunk<Promise<void>> => async (dispatch, getState, api) => {
    const track = audioPlayer.getTrack()
    const { mode, skipData } = getState().player
    if (mode === AudioSourceTypes.BIBLE || !track || toLocalPath(track.url)) return
    const isMissing = await api.isStreamMissing(track.url).catch(() => false)
    const isOvertaken = audioPlayer.getTrack() !== track || audioPlayer.getState() !== 'failed'
    if (!isMissing || isOvertaken) return

    const { playlistId, planId, planPlaylistId } = skipData ?? {}
    // An empty id finds no record, so only the playlist or the plan day that plays is changed.
    const source = {
      playlistId: playlistId ?? '',
      planId: planId ?? '',
      planPlaylistId: planPlaylistId ?? '',
    }
    dispatch(action('PLAYER_RECORDING_MISSING', { ...source, itemId: track.id }))
    const queue = audioPlayer.getQueue().filter((other) => other !== track)
    if (queue.length === 0) return

    if (!audioPlayer.skipBy(DirectionTypes.NEXT)) {
      // It was the last passage of a plan day, so the player stops at the first one, as usual.
      audioPlayer.pause()
      audioPlayer.skipTo(0)
    }
    audioPlayer.replaceTracks(queue)
    dispatch(action('PLAYER_UPDATE_QUEUE', { queue }))
  }

interface Skip {
  trackId: string
  elapsedTime?: number
  shouldPlay?: boolean
}

/** Skips to an item of the current playlist or plan day. Does nothing if it has no audio. */
export const skipToTrack =
  ({ trackId, elapsedTime, shouldPlay }: Skip): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState()
    const { mode, skipData } = state.player
    const items = skipData ? findSource(state, skipData).playlist?.items : undefined
    const item = items?.find(({ id }) => id === trackId)
    const findTrack = () => audioPlayer.getQueue().findIndex(({ id }) => id === trackId)

    if (findTrack() < 0) {
      // The item was added later, or left out because the device was offline.
      if (!item || !hasItemAudio(item) || !getHasConnection(state)) return
      if (mode === AudioSourceTypes.BIBLE) return
      const playlistItem = { id: trackId }
      const start = startPlaylistItems({ ...skipData, playlistType: mode, playlistItem })
      // The user may have started something else meanwhile.
      if (!(await dispatch(start)).ok) return
    }

    if (audioPlayer.getTrack()?.id !== trackId) audioPlayer.skipTo(findTrack())
    if (elapsedTime) dispatch(playerSeekTo(elapsedTime))
    if (shouldPlay) audioPlayer.play()
  }

/** Queues the passages of the open reader, which stayed silent for want of a connection. */
export const fillEmptyQueue =
  (itemId: string | undefined): AppThunk =>
  (dispatch, getState) => {
    const { mode, queue, skipData, state } = getState().player
    if (mode === AudioSourceTypes.BIBLE || queue.length > 0 || state.addingTracks) return
    const playlistItem = itemId ? { id: itemId } : skipData?.playlistItem
    void dispatch(startPlaylistItems({ ...skipData, playlistType: mode, playlistItem }))
  }

/** Returns to Bible mode if the playlist or plan day has no audio. */
export const leaveEmptyQueue = (): AppThunk => (dispatch, getState) => {
  const { queue, state } = getState().player
  // Another playlist may have started while the reader was closing.
  const isEmpty = queue.length === 0 && !state.addingTracks
  if (!getIsBibleMode(getState()) && isEmpty) dispatch(playerReset())
}

const step = (direction: DirectionTypes) => (): AppThunk => () => {
  audioPlayer.skipBy(direction)
  audioPlayer.play()
}

export const onNextPressAction = step(DirectionTypes.NEXT)
export const onPreviousPressAction = step(DirectionTypes.PREVIOUS)
