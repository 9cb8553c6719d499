import { AudioSourceTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import type { CurrentTrack, PlayerTrack, SkipData } from '@/core/records/player'
import { createReducer, processReducers } from '@/core/reducerUtils'

declare module '@/core/actions' {
  interface ActionPayloads {
    PLAYER_RESET: { mode?: AudioSourceTypes }
  }
}

export interface PlayerState {
  state: { addingTracks: boolean; error: Failure | false }
  /** The tracks that the audio player holds. */
  queue: PlayerTrack[]
  currentTrack: CurrentTrack
  /** "UNKNOWN" means that the player is off. */
  mode: AudioSourceTypes
  skipData: SkipData | null
  fullPlaylist: PlayerTrack[] | null
}

export const initialState: PlayerState = {
  state: { addingTracks: false, error: false },
  queue: [],
  currentTrack: {},
  mode: AudioSourceTypes.BIBLE,
  skipData: null,
  fullPlaylist: null,
}

function resetPlayer(player: PlayerState, mode: AudioSourceTypes = AudioSourceTypes.BIBLE) {
  player.queue = []
  player.currentTrack = {}
  player.mode = mode
}

export const playerReducer = processReducers(initialState, [
  createReducer<PlayerState>({
    PLAYER_RESET: (player, { mode }) => resetPlayer(player, mode),
    LOG_OUT: (player) => resetPlayer(player),
    RESET_CACHE: (player) => resetPlayer(player),
  }),
])
