import type {
  AudioEngine,
  AudioTrack,
  CreateEngine,
  EngineEvent,
  PlaybackState,
  PlayerEvent,
  Progress,
} from './types'

/** Seconds before a track's end at which the next one is fetched. */
const PREPARE_AHEAD = 30

/** A host that stops responding raises no error, so this much buffering counts as a failure. */
const STALL_TIMEOUT = 30_000

/** The queue, the same on every platform. Its calls take effect at once and in their order. */
export function createAudioPlayer<Track extends AudioTrack>(createEngine: CreateEngine) {
  const listeners = new Set<(event: PlayerEvent<Track>) => void>()
  let engine: AudioEngine | undefined
  let tracks: readonly Track[] = []
  let index = 0
  let following: Track | undefined
  let findSavedPosition: (track: Track) => number | undefined = () => undefined
  let repeats = false
  let rate = 1
  let volume = 1
  let state: PlaybackState = 'none'
  let progress: Progress = { position: 0, duration: 0 }
  let isBroken = false
  let preparedUrl: string | undefined
  let stallTimer: ReturnType<typeof setTimeout> | undefined

  const isPlaying = () => state === 'playing' || state === 'buffering'

  function emit(event: PlayerEvent<Track>) {
    for (const listener of [...listeners]) listener(event)
  }

  function setState(next: PlaybackState) {
    const lastState = state
    state = next
    if (state === lastState) return
    watchForStall()
    emit({ type: 'state', state, lastState })
  }

  function watchForStall() {
    clearTimeout(stallTimer)
    if (state === 'buffering' && tracks[index]) stallTimer = setTimeout(giveUp, STALL_TIMEOUT)
  }

  function giveUp() {
    // A late response must not start the sound.
    engine?.pause()
    onEngineEvent({ type: 'failed' })
  }

  function setProgress(position: number, duration: number) {
    progress = { position, duration }
    emit({ type: 'progress' })
  }

  function load(track: Track, position: number) {
    engine ??= createEngine(onEngineEvent)
    isBroken = false
    preparedUrl = undefined
    engine.load(track, position)
    engine.setRate(rate)
    engine.setVolume(volume)
  }

  /** Keeps playing if it was, even across a moment without tracks. */
  function open(queue: readonly Track[], at: number, position = 0) {
    const last = { lastTrack: tracks[index], lastProgress: progress }
    tracks = queue
    index = at
    const track = tracks[index]
    progress = { position, duration: track?.duration ?? 0 }

    if (track) load(track, position)
    if (track && isPlaying()) engine?.play()
    else engine?.pause()

    if (isPlaying()) setState('buffering')
    else setState(track ? 'paused' : 'none')
    watchForStall()
    emit({ type: 'trackChanged', ...last })
    emit({ type: 'progress' })
  }

  const stepFromHere = (step: number) =>
    repeats ? (index + step + tracks.length) % tracks.length : index + step

  function skipTo(at: number) {
    const track = tracks[at]
    if (track) open(tracks, at, findSavedPosition(track))
  }

  function play() {
    const track = tracks[index]
    if (!track || isPlaying()) return
    if (isBroken) load(track, progress.position)
    engine?.play()
    // Last, since a listener may pause again.
    setState('buffering')
  }

  function pause() {
    if (!isPlaying() && state !== 'failed') return
    engine?.pause()
    setState(tracks[index] ? 'paused' : 'none')
  }

  function seek(seconds: number) {
    if (!tracks[index]) return
    const position = Math.max(0, Math.min(seconds, progress.duration || Infinity))
    if (!isBroken) engine?.seek(position)
    setProgress(position, progress.duration)
  }

  function prepareNext() {
    const next = tracks[stepFromHere(1)] ?? following
    const isDue = state === 'playing' && progress.duration - progress.position < PREPARE_AHEAD
    if (!next || !isDue || next.url === preparedUrl) return
    preparedUrl = next.url
    engine?.prepare(next)
  }

  function onTrackEnd(track: Track) {
    const end = progress.duration || progress.position
    progress = { position: end, duration: end }
    if (tracks[stepFromHere(1)]) return skipTo(stepFromHere(1))

    const ended = tracks
    emit({ type: 'queueEnded', track, progress })
    // A listener may have replaced the tracks.
    if (tracks !== ended) return
    pause()
    skipTo(0)
  }

  function onEngineEvent(event: EngineEvent) {
    if (event.type === 'remote') return emit(event)
    const track = tracks[index]
    if (!track || isBroken) return

    switch (event.type) {
      case 'progress':
        setProgress(event.position, event.duration || progress.duration)
        return prepareNext()
      case 'playing':
        return setState('playing')
      case 'buffering':
        return isPlaying() && setState('buffering')
      case 'paused':
        return pause()
      case 'ended':
        return onTrackEnd(track)
      case 'failed':
        isBroken = true
        // A track that failed while paused is not worth reporting.
        return isPlaying() && setState('failed')
    }
  }

  return {
    getState: () => state,
    /** Also true while buffering. */
    isPlaying,
    getQueue: () => tracks,
    getTrack: (): Track | undefined => tracks[index],
    /** The same object until the next "progress" event. */
    getProgress: () => progress,

    subscribe(listener: (event: PlayerEvent<Track>) => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },

    /** With no tracks, a playing player goes silent and resumes as soon as it gets some. */
    setQueue: (queue: readonly Track[], start: { index?: number; position?: number } = {}) =>
      open(queue, start.index ?? 0, start.position),
    /** Gives the tracks other sources, or leaves some out. The current one goes on. */
    replaceTracks(queue: readonly Track[]) {
      const last = tracks[index]
      tracks = queue
      index = tracks.findIndex(({ id }) => id === last?.id)
      const track = tracks[index]
      if (!track || track.url === last?.url) return
      load(track, progress.position)
      if (isPlaying()) engine?.play()
    },
    /**
     * Preloads the track likely to be requested once the queue ends, so that it starts immediately.
     */
    setFollowing(track: Track | undefined) {
      following = track
    },
    reset() {
      pause()
      open([], 0)
      engine?.unload()
    },

    /** After a failure it resumes the track where it stopped. */
    play,
    /** Also ends the state "failed". */
    pause,
    seek,
    skipTo,
    skipBy: (step: number) => skipTo(stepFromHere(step)),

    /** Tracks in the queue begin there, however they are reached. */
    setSavedPositions(find: typeof findSavedPosition) {
      findSavedPosition = find
    },
    setRepeats(value: boolean) {
      repeats = value
    },
    setRate(value: number) {
      rate = value
      engine?.setRate(rate)
    },
    setVolume(value: number) {
      volume = value
      engine?.setVolume(volume)
    },
  }
}
