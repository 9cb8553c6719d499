import { type AudioPlaylistStatus, createAudioPlaylist, setAudioModeAsync } from 'expo-audio'

import { isAndroid } from '../os/os'
import { createLockScreen } from './createLockScreen'
import { onHeadphonesUnplugged } from './onHeadphonesUnplugged'
import { onTrackFailed, revive, seekExactly } from './playlistExtras'
import { createSystemQueue, firstSources, SILENCE } from './systemQueue'
import type { AudioTrack, CreateEngine } from './types'

/** A track that the system leaves within this many seconds of its end was played to the end. */
const NEAR_END = 2

/** A missed optimisation or setting: the track still plays, or reports its own failure. */
const ignore = () => undefined

const setAudioMode = () =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: true,
    interruptionMode: 'doNotMixPersistent',
  }).catch(ignore)

/** The app's track, and the entry of the system's queue that plays it. */
interface Current {
  track: AudioTrack
  entry: number
  /** Where it was last. */
  position: number
  /** The position to seek to as soon as the system can; until then nothing is heard. */
  seekTarget?: number
}

/**
 * The track plays in the system's queue, and the engine follows what that does by itself. Where the
 * app does not know yet what comes next, silence keeps the app awake, the notification in place and
 * other apps quiet.
 */
export const createEngine: CreateEngine = (report) => {
  const player = createAudioPlaylist({ sources: firstSources, updateInterval: 250 })
  const queue = createSystemQueue(player)
  const lockScreen = createLockScreen(player)
  let current: Current | undefined
  /** In the system's present entry, also if that is silence. */
  let last = { position: 0, duration: 0 }
  let audioMode: Promise<void> | undefined
  let isWanted = false
  /** Not yet while the audio mode is being set, nor after a pause by the system. */
  let isStarted = false
  let seeksUnderWay = 0

  const isAtTrack = () => current?.entry === queue.present

  function play() {
    isWanted = true
    // Before the sound: in the background, Android lets only an app with a notification begin.
    if (current) lockScreen.show(current.track).catch(ignore)
    // Each time on iOS, where any video changes the shared audio session, and the lock screen then has
    // no controls. Not on Android, where it can put a phone call on the loudspeaker.
    if (!audioMode || !isAndroid) audioMode = setAudioMode()
    void audioMode.then(start)
  }

  function start() {
    if (!isWanted) return
    player.play()
    isStarted = true
    // During a call, the system refuses and reports nothing.
    reportState()
  }

  function pause() {
    isWanted = false
    isStarted = false
    player.pause()
  }

  function reportState(update?: AudioPlaylistStatus) {
    // The present one, since updates queue for the JS thread and may be older than the last "play".
    const { currentIndex, playing, isBuffering, isLoaded } = player.currentStatus
    // The system may have gone on since, even from a track that never loaded.
    const hasLoaded = currentIndex === queue.present || update?.isLoaded
    if (isBuffering || !hasLoaded) return isAtTrack() && report({ type: 'buffering' })
    // It has failed, of which another update tells.
    if (!isLoaded) return

    // A call or the lock screen may change what the app has asked for.
    const hasChanged = playing !== isStarted
    if (hasChanged) isWanted = isStarted = playing
    if (playing) report({ type: isAtTrack() ? 'playing' : 'waiting' })
    else if (hasChanged) report({ type: 'paused' })
  }

  /** The system has gone to another entry by itself. */
  function follow(entry: number) {
    const isForward = entry > queue.present
    const hasEnded = isForward && last.duration > 0 && last.duration - last.position < NEAR_END
    const wasAtTrack = isAtTrack()
    queue.present = entry
    last = { position: 0, duration: 0 }
    if (!hasEnded) report({ type: 'remote', command: isForward ? 'next' : 'previous' })
    else if (wasAtTrack) report({ type: 'ended' })
  }

  function onStatus(status: AudioPlaylistStatus & { error?: unknown }) {
    const { currentIndex, currentTime: position, duration, isLoaded, error } = status
    // Older than the app's own last step.
    if (currentIndex < queue.present && player.currentIndex >= queue.present) return
    if (currentIndex !== queue.present) follow(currentIndex)
    if (error) return isAtTrack() && report({ type: 'failed' })

    if (isAtTrack() && current?.seekTarget !== undefined) return seekIfDue()
    reportState(status)
    if (!isLoaded || seeksUnderWay > 0) return
    last = { position, duration }
    if (!current || !isAtTrack()) {
      // So that the silence does not end either.
      if (isStarted && player.currentIndex === queue.present) queue.setNext([])
      return
    }
    current.position = position
    // Last, because the sleep timer may react by pausing.
    report({ type: 'progress', position, duration })
  }

  function seekIfDue() {
    if (!isAtTrack() || current?.seekTarget === undefined) return
    // iOS can seek only in what it has loaded.
    if (!isAndroid && !player.isLoaded) return
    seeksUnderWay += 1
    void seekExactly(player, current.seekTarget)
      .catch(ignore)
      .then(() => {
        seeksUnderWay -= 1
        player.muted = current?.seekTarget !== undefined
      })
    current.seekTarget = undefined
  }

  function load(track: AudioTrack, position: number) {
    const isThere = !isAtTrack() && queue.getUrl() === track.url
    player.muted = position > 0
    if (!isThere) {
      queue.goTo(track)
      last = { position: 0, duration: 0 }
    }
    revive(player)
    current = { track, entry: queue.present, position, seekTarget: position || undefined }
    if (lockScreen.isOn()) lockScreen.show(track).catch(ignore)
    seekIfDue()
  }

  function leave() {
    current = undefined
    player.muted = false
    if (queue.getUrl() === SILENCE.url) return
    queue.goTo(SILENCE)
    revive(player)
  }

  player.addListener('playlistStatusUpdate', onStatus)
  onTrackFailed(player, () => isAtTrack() && report({ type: 'failed' }))
  // Whoever takes them off during a call does not want the loudspeaker after it.
  onHeadphonesUnplugged(() => player.pause())

  return {
    load,
    setUpcoming(tracks) {
      // Otherwise the system has gone on already, and the app is about to follow.
      if (isAtTrack() && player.currentIndex === queue.present) queue.setNext(tracks)
    },
    wait() {
      leave()
      play()
    },
    stay() {
      if (!current || isAtTrack()) return
      load(current.track, current.position)
      if (isWanted) play()
    },
    unload() {
      leave()
      pause()
      lockScreen.clear()
    },
    play,
    pause,
    seek(position) {
      if (current) current.position = current.seekTarget = position
      seekIfDue()
    },
    setRate(rate) {
      player.playbackRate = rate
    },
    setVolume(volume) {
      player.volume = volume
    },
  }
}
