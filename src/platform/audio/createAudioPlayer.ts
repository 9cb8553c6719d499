import { appState } from '../appState/appState'
import { isIOS } from '../os/os'
import type {
  AudioEngine,
  AudioTrack,
  CreateEngine,
  EngineEvent,
  PlaybackState,
  PlayerEvent,
  Progress,
} from './types'

/** How many tracks a phone can go on to while the app is frozen. */
const UPCOMING = 5

/**
 * A host that stops responding raises no error, so this much buffering counts as a failure. It has to come before
 * iOS suspends the silent app, after half a minute.
 */
const STALL_TIMEOUT = 25_000

/** After a failure, phones try again this often, since the connection may be back. */
const RETRY_INTERVAL = 15_000

/** After this long in silence, sound that comes back by itself would surprise the user. */
const PATIENCE = 10 * 60_000

/** The player's queue, the same on every platform. Its methods take effect at once. */
export function createAudioPlayer<Track extends AudioTrack>(createEngine: CreateEngine) {
  const listeners = new Set<(event: PlayerEvent<Track>) => void>()
  let engine: AudioEngine | undefined
  let tracks: readonly Track[] = []
  let index = 0
  let following: readonly Track[] = []
  let findSavedPosition: (track: Track) => number | undefined = () => undefined
  let bedtime = Infinity
  let repeats = false
  let rate = 1
  let volume = 1
  let state: PlaybackState = 'none'
  let progress: Progress = { position: 0, duration: 0 }
  let isBroken = false
  /** Whether the last pause was by a call, after which the system plays on. */
  let isInterrupted = false
  let stallTimer: ReturnType<typeof setTimeout> | undefined
  /** When the sound stopped although the player should play; undefined while it is heard or paused. */
  let silentSince: number | undefined
  /** When to try again after a failure. */
  let retryAt = 0

  const isPlaying = () => state === 'playing' || state === 'buffering'

  function emit(event: PlayerEvent<Track>) {
    for (const listener of [...listeners]) listener(event)
  }

  function setState(next: PlaybackState) {
    const lastState = state
    state = next
    if (state === lastState) return
    watchForStall()
    updateUpcoming()
    emit({ type: 'state', state, lastState })
  }

  function watchForStall() {
    const isSilent = (state === 'buffering' || state === 'paused') && tracks[index] !== undefined
    // Behind the lock screen, neither a new track nor a pause restarts the timer: iOS counts from the last sound.
    if (isSilent && stallTimer && isIOS && appState.current() === 'background') return
    clearTimeout(stallTimer)
    stallTimer = isSilent && isPlaying() ? setTimeout(onStall, STALL_TIMEOUT) : undefined
  }

  function onStall() {
    stallTimer = undefined
    if (isPlaying()) fail()
  }

  function setProgress(position: number, duration: number) {
    progress = { position, duration }
    emit({ type: 'progress' })
  }

  function load(track: Track, position: number) {
    engine ??= createEngine(onEngineEvent)
    isBroken = false
    engine.load(track, position)
    engine.setRate(rate)
    engine.setVolume(volume)
  }

  /** Opens a track of a queue. A playing player plays on, even after a failure or a moment without tracks. */
  function open(queue: readonly Track[], at: number, position = 0) {
    const last = { lastTrack: tracks[index], lastProgress: progress }
    tracks = queue
    index = at
    const track = tracks[index]
    progress = { position, duration: track?.duration ?? 0 }
    const plays = isPlaying() || (state === 'failed' && !isTooLate())

    if (track) load(track, position)
    if (plays && track) engine?.play()
    else if (plays) engine?.wait()

    if (plays) setState('buffering')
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
    return track !== undefined
  }

  function play() {
    const track = tracks[index]
    if (isPlaying() || (!track && state !== 'failed')) return
    if (track && isBroken) load(track, progress.position)
    if (track) engine?.play()
    // Last, since a listener may pause again.
    setState('buffering')
  }

  function pause() {
    // Even if it is paused already, because the system would resume a player that a call has paused.
    engine?.pause()
    onPaused()
  }

  function onPaused(byCall = false) {
    isInterrupted = byCall
    silentSince = undefined
    if (isPlaying() || state === 'failed') setState(tracks[index] ? 'paused' : 'none')
  }

  const isTooLate = () => silentSince !== undefined && Date.now() - silentSince > PATIENCE

  /** Resumes after a failure. */
  function retry() {
    if (state !== 'failed') return
    if (isTooLate()) pause()
    else play()
  }

  /** Loads the track again where it was. A playing player plays on. */
  function reload() {
    if (state === 'failed') return retry()
    const track = tracks[index]
    if (track) load(track, progress.position)
    if (isPlaying()) engine?.play()
    else engine?.pause()
  }

  function seek(seconds: number) {
    if (!tracks[index]) return
    const position = Math.max(0, Math.min(seconds, progress.duration || Infinity))
    if (!isBroken) engine?.seek(position)
    setProgress(position, progress.duration)
  }

  /**
   * Tells the engine which tracks follow. A phone goes on to them even while the app is frozen and can neither
   * seek nor stop. So the list ends before a track that resumes at a saved position, and before one that
   * would begin after the end of the sleep timer.
   */
  function updateUpcoming() {
    if (state !== 'playing') return
    const id = tracks[index]?.id
    const afterQueue = repeats
      ? tracks.slice(0, index + 1)
      : following.slice(following.findIndex((track) => track.id === id) + 1)
    const next = [...tracks.slice(index + 1), ...afterQueue]
    const secondsLeft = bedtime > Date.now() ? ((bedtime - Date.now()) / 1000) * rate : Infinity
    let start = progress.duration - progress.position
    const upcoming: Track[] = []
    for (const track of next.slice(0, UPCOMING)) {
      if (findSavedPosition(track) || start > secondsLeft) break
      upcoming.push(track)
      start += track.duration
    }
    engine?.setUpcoming(upcoming)
  }

  function fail() {
    isBroken = true
    // If the player is paused, the next "play" loads the track again.
    if (!isPlaying()) return
    silentSince ??= Date.now()
    retryAt = Date.now() + RETRY_INTERVAL
    setState('failed')
    // A listener may have found another source.
    if (state === 'failed') engine?.wait()
  }

  function onTrackEnd(track: Track) {
    const end = progress.duration || progress.position
    setProgress(end, end)
    if (skipTo(stepFromHere(1))) return

    const ended = tracks
    emit({ type: 'queueEnded', track, progress })
    // A listener may have replaced the tracks.
    if (tracks !== ended) return
    pause()
    skipTo(0)
  }

  function onSilence(track: Track | undefined) {
    silentSince ??= Date.now()
    if (isTooLate()) pause()
    else if (state === 'failed') {
      if (Date.now() >= retryAt) play()
    } else if (track) {
      // The system has resumed the silence, after a call or by the lock screen. It means the track.
      play()
    } else if (!isPlaying()) setState('buffering')
    // The sleep timer checks the time at each event. Last, since it may pause.
    emit({ type: 'progress' })
  }

  function onEngineEvent(event: EngineEvent) {
    if (event.type === 'remote') return emit(event)
    const track = tracks[index]
    if (event.type === 'waiting') return onSilence(track)
    if (event.type === 'paused') return onPaused()
    if (event.type === 'interrupted') {
      onPaused(true)
      // For the sleep timer, since the state may have been "paused" already.
      return emit({ type: 'progress' })
    }
    if (event.type === 'lost') {
      engine = undefined
      return reload()
    }
    if (!track || isBroken) return

    switch (event.type) {
      case 'progress':
        return setProgress(event.position, event.duration || progress.duration)
      case 'playing':
        silentSince = undefined
        return setState('playing')
      case 'buffering':
        return isPlaying() && setState('buffering')
      case 'ended':
        return onTrackEnd(track)
      case 'failed':
        return fail()
    }
  }

  return {
    getState: () => state,
    /** Also true while buffering. */
    isPlaying,
    /** Whether sound is expected: also after a failure, when the player tries again, and during a call. */
    isWanted: () => isPlaying() || state === 'failed' || (state === 'paused' && isInterrupted),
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
    /** Replaces tracks by others with the same id but another URL, or leaves some out. The sound goes on. */
    replaceTracks(queue: readonly Track[]) {
      const last = tracks[index]
      tracks = queue
      index = tracks.findIndex(({ id }) => id === last?.id)
      const track = tracks[index]
      if (!track || track.url === last?.url) return updateUpcoming()
      reload()
    },
    /**
     * The tracks that will probably be requested once the queue ends. A phone goes on to them by itself, but
     * it is up to the listeners of "queueEnded" to put them into the queue.
     */
    setFollowing(tracks: readonly Track[]) {
      following = tracks
      updateUpcoming()
    },
    findFollowing: (id: string | undefined) => following.find((track) => track.id === id),
    reset() {
      pause()
      open([], 0)
      following = []
      engine?.unload()
    },

    /** After a failure it resumes the track where it stopped. */
    play,
    /** Also ends the state "failed". */
    pause,
    /** Call this instead of `pause` for a film. */
    stepAside() {
      pause()
      engine?.stepAside()
    },
    retry,
    seek,
    skipTo,
    /** Returns false if there is no such track. */
    skipBy: (step: number) => skipTo(stepFromHere(step)),
    /**
     * Call this if the next track cannot be found for now. The state becomes "buffering" at each new attempt,
     * and the listeners have to look for the track again.
     */
    fail,
    /** Call this if a remote "next" or "previous" leads nowhere. */
    stay: () => engine?.stay(progress.position),

    /** Sets how to find the position at which a track in the queue begins. */
    setSavedPositions(find: typeof findSavedPosition) {
      findSavedPosition = find
    },
    /** When the sleep timer ends, in ms. */
    setBedtime(time: number | undefined) {
      bedtime = time ?? Infinity
      updateUpcoming()
    },
    setRepeats(value: boolean) {
      repeats = value
      updateUpcoming()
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
