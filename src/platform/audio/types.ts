export interface AudioTrack {
  id: string
  /** A web address, or "file://" and a path below the documents folder. */
  url: string
  type: 'hls' | 'default'
  title: string
  album: string
  artist: string
  /** Empty for the app's own picture. */
  artwork: string
  /** Seconds; stands in until the recording has told its own length. */
  duration: number
}

/** In seconds. */
export interface Progress {
  position: number
  duration: number
}

/** From the lock screen, a headset or the media keys. */
export type RemoteCommand =
  { command: 'play' | 'pause' | 'next' | 'previous' } | { command: 'seek'; position: number }

export type EngineEvent =
  /** "paused" is a pause from outside: a call, pulled headphones, a browser that refuses to play. */
  | { type: 'playing' | 'buffering' | 'paused' | 'ended' | 'failed' }
  | ({ type: 'progress' } & Progress)
  | ({ type: 'remote' } & RemoteCommand)

/** Sounds one track at a time. It takes every call at any moment, also while a track loads. */
export interface AudioEngine {
  /** Replaces the track, paused at the position. Nothing more is reported of the one before. */
  load(track: AudioTrack, position: number): void
  /** Fetches the beginning of a track that is about to be loaded. */
  prepare(track: AudioTrack): void
  /** Lets go of the tracks and of the lock screen. */
  unload(): void
  play(): void
  pause(): void
  seek(position: number): void
  setRate(rate: number): void
  setVolume(volume: number): void
}

export type CreateEngine = (report: (event: EngineEvent) => void) => AudioEngine

/** "buffering" means that sound is wanted and has not come yet; "failed" that it broke off. */
export type PlaybackState = 'none' | 'paused' | 'buffering' | 'playing' | 'failed'

export type PlayerEvent<Track> =
  | { type: 'state'; state: PlaybackState; lastState: PlaybackState }
  | { type: 'progress' }
  | { type: 'trackChanged'; lastTrack: Track | undefined; lastPosition: number }
  | { type: 'queueEnded'; track: Track; position: number }
  | ({ type: 'remote' } & RemoteCommand)
