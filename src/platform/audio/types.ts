export interface AudioTrack {
  id: string
  /** A web URL, or "file://" and a path below the documents folder. */
  url: string
  type: 'hls' | 'default'
  title: string
  album: string
  artist: string
  /** Empty for the app's default artwork. */
  artwork: string
  /** Seconds; used until the recording's real duration is known. */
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
  /**
   * "paused" is an external pause: unplugged headphones, a browser that blocks playback. "interrupted" is
   * one by a call, after which the system plays on. "lost" means that a new engine is needed.
   * "waiting" comes several times a second after `wait`, on phones only. It replaces the timers, which
   * Android does not run in the background.
   */
  | { type: 'playing' | 'buffering' | 'paused' | 'interrupted' }
  | { type: 'ended' | 'failed' | 'waiting' | 'lost' }
  | ({ type: 'progress' } & Progress)
  | ({ type: 'remote' } & RemoteCommand)

/** Plays one track at a time. Every method may be called at any time, even while a track loads. */
export interface AudioEngine {
  /**
   * Replaces the track; `play` or `pause` follows. If a phone has gone on to this track by itself, it plays
   * on without a break. The previous track emits no more events.
   */
  load(track: AudioTrack, position: number): void
  /**
   * The tracks that follow. A phone goes on to them by itself, at the track's end and at a remote "next",
   * and reports each step. A browser fetches the first one shortly before it is due.
   */
  setUpcoming(tracks: readonly AudioTrack[]): void
  /** Plays silence until the next `load`, so that the app stays awake and other apps stay quiet. */
  wait(): void
  /** Returns to the track, or to the silence, after a remote "next" or "previous" that leads nowhere. */
  stay(position: number): void
  /** Releases the tracks and the lock screen. */
  unload(): void
  play(): void
  pause(): void
  /** Leaves the lock screen and the keys of headphones to a film, until the next `play`. */
  stepAside(): void
  seek(position: number): void
  setRate(rate: number): void
  setVolume(volume: number): void
}

export type CreateEngine = (report: (event: EngineEvent) => void) => AudioEngine

/**
 * "buffering" means that playback is requested but has not started; "failed" that an error or a long
 * stall has ended it.
 */
export type PlaybackState = 'none' | 'paused' | 'buffering' | 'playing' | 'failed'

export type PlayerEvent<Track> =
  | { type: 'state'; state: PlaybackState; lastState: PlaybackState }
  | { type: 'progress' }
  | { type: 'trackChanged'; lastTrack: Track | undefined; lastProgress: Progress }
  | { type: 'queueEnded'; track: Track; progress: Progress }
  | ({ type: 'remote' } & RemoteCommand)
