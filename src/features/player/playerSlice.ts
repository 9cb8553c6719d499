import { AudioSourceTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import type { CurrentTrack, PlayerTrack, SkipData } from '@/core/records/player'
import { createReducer, processReducers } from '@/core/reducerUtils'

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAYER_SET_MODE: { mode: AudioSourceTypes }
    PLAYER_ADD_TRACKS_START: undefined
    PLAYER_ADD_TRACKS_SUCCESS: { queue: PlayerTrack[] }
    PLAYER_ADD_TRACKS_FAILED: { error: Failure }
    PLAYER_TRACK_FAILED: Pick<CurrentTrack, 'id' | 'title'>
    INITIALIZE_PLAYER_START: undefined
    INITIALIZE_PLAYER_SUCCESS: undefined
    INITIALIZE_PLAYER_FAILED: { error: Failure }
    PLAYER_PLAYLIST_START: undefined
    /** `playlistId` is null for a plan day. */
    PLAYER_PLAYLIST_SUCCESS: SkipData & { queue: PlayerTrack[] }
    PLAYER_PLAYLIST_FAILED: { error: Failure }
    /** Some tracks were left out, or have another URL: that of a download, or of the stream again. */
    PLAYER_UPDATE_QUEUE: { queue: PlayerTrack[] }
    /** The platform has no recording of this item of the playlist or plan day. */
    PLAYER_RECORDING_MISSING: Record<'playlistId' | 'planId' | 'planPlaylistId' | 'itemId', string>
    SET_CURRENT_TRACK: { index: number }
    PLAYER_SET_CURRENT_TRACK_POSITION: { position: number }
    PLAYER_SEEK_TO: { position: number }
  }
}

export interface PlayerState {
  state: { addingTracks: boolean }
  /** The tracks that the audio player holds. */
  queue: PlayerTrack[]
  currentTrack: CurrentTrack
  mode: AudioSourceTypes
  skipData: SkipData | null
}

export const initialState: PlayerState = {
  state: { addingTracks: false },
  queue: [],
  currentTrack: {},
  mode: AudioSourceTypes.BIBLE,
  skipData: null,
}

function startAdding({ state }: PlayerState) {
  state.addingTracks = true
}

function endAdding({ state }: PlayerState) {
  state.addingTracks = false
}

function setQueue(player: PlayerState, queue: PlayerTrack[], index: number) {
  player.state.addingTracks = false
  player.queue = queue
  player.currentTrack = { ...queue[index], index: queue[index] ? index : -1 }
}

/** Does not change `queue`, so a pause does not re-render the lists that show it. */
function setPosition({ currentTrack }: PlayerState, { position }: { position: number }) {
  if (currentTrack.id) currentTrack.elapsedTime = Math.floor(position)
}

export const playerReducer = processReducers(initialState, [
  createReducer<PlayerState>({
    PLAYER_SET_MODE(player, { mode }) {
      player.queue = []
      player.currentTrack = {}
      player.mode = mode
    },

    PLAYER_ADD_TRACKS_START: startAdding,
    PLAYER_ADD_TRACKS_SUCCESS: (player, { queue }) => setQueue(player, queue, 0),
    PLAYER_ADD_TRACKS_FAILED: endAdding,
    // Keeps the track's title, so that the mini player stays, and its button can try again.
    PLAYER_TRACK_FAILED(player, track) {
      player.queue = []
      player.currentTrack = track
    },

    INITIALIZE_PLAYER_START: startAdding,
    INITIALIZE_PLAYER_SUCCESS: endAdding,
    INITIALIZE_PLAYER_FAILED: endAdding,

    PLAYER_PLAYLIST_START: startAdding,
    PLAYER_PLAYLIST_SUCCESS(player, { queue, ...skipData }) {
      // If the chosen passage has no audio, the first track is the current one.
      const index = queue.findIndex(({ id }) => id === skipData.playlistItem?.id)
      setQueue(player, queue, Math.max(index, 0))
      player.skipData = skipData
    },
    PLAYER_PLAYLIST_FAILED: endAdding,

    PLAYER_UPDATE_QUEUE(player, { queue }) {
      player.queue = queue
      player.currentTrack.index = queue.findIndex(({ id }) => id === player.currentTrack.id)
    },

    SET_CURRENT_TRACK(player, { index }) {
      const track = player.queue[index]
      if (track) player.currentTrack = { ...track, elapsedTime: 0, index }
    },
    PLAYER_SET_CURRENT_TRACK_POSITION: setPosition,
    PLAYER_SEEK_TO: setPosition,
  }),
])
