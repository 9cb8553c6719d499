import { type AudioPlaylistStatus, createAudioPlaylist } from 'expo-audio'

import { isAndroid } from '../os/os'
import { setAudioMode, waitForResumption } from './audioSession'
import { createEntryProgress } from './createEntryProgress'
import { createLockScreen } from './createLockScreen'
import { onHeadphonesUnplugged } from './onHeadphonesUnplugged'
import { isInCall, isPaused, revive, seekExactly, watch } from './playlistExtras'
import { createSystemQueue, firstSources, SILENCE } from './systemQueue'
import type { AudioTrack, CreateEngine } from './types'

/** A missed optimisation: the track still plays, or reports its own failure. */
const ignore = () => undefined

/** iOS may pause the player up to this many ms before it reports the call. */
const CALL_DELAY = 200

/** The track that the app has loaded, and its entry in the system's queue. */
interface Current {
  track: AudioTrack
  entry: number
  /** The position to seek to as soon as the system can. Until then the player is muted. */
  seekTarget?: number
}

/** Only on Android: the player plays nothing until it is revived. */
const isIdle = ({ isBuffering, isLoaded }: AudioPlaylistStatus) =>
  isAndroid && !isBuffering && !isLoaded

/**
 * Plays tracks in the system's own queue (`systemQueue.ts`), which goes on by itself while the app is frozen,
 * and reports each step that the system has made. Where the next track is not known yet, the queue plays
 * silence: that keeps the app awake, the notification in place and other apps quiet.
 */
export const createEngine: CreateEngine = (report) => {
  const player = createAudioPlaylist({ sources: firstSources, updateInterval: 250 })
  const queue = createSystemQueue(player)
  const lockScreen = createLockScreen(player)
  const entryProgress = createEntryProgress()
  let current: Current | undefined
  let audioMode: Promise<void> | undefined
  let isWanted = false
  /** False while the audio mode is still being set, and after the system has paused the player. */
  let isStarted = false
  /** When the player was last paused from outside the app. */
  let pausedAt = 0
  /** What is due on iOS once a call has ended. */
  let afterCall: 'play' | 'stop' | undefined
  /** True from a load or stall until the sound is back. In between, a call does not pause the player. */
  let hasBuffered = false
  let seeksUnderWay = 0

  const isAtTrack = () => current?.entry === queue.present

  function play() {
    isWanted = true
    // Before the sound begins: in the background, Android lets an app play only if it has a notification.
    if (current) lockScreen.show(current.track).catch(ignore)
    // On iOS each time, because any video changes the shared audio session, and the lock screen then has no
    // controls. On Android only once, because it can switch a phone call to the loudspeaker.
    if (!audioMode || !isAndroid) audioMode = setAudioMode()
    void audioMode.then(start)
  }

  function start() {
    if (!isWanted) return
    revive(player)
    player.play()
    isStarted = true
    afterCall = 'play'
    // During a call the system does not start to play, and sends no update.
    reportState()
  }

  function pause() {
    isWanted = false
    isStarted = false
    afterCall = 'stop'
    player.pause()
  }

  /** For a pause from outside the app that the library does not report. */
  function stop() {
    pause()
    report({ type: 'paused' })
  }

  /** On iOS. No update tells of a call that begins while a track loads. */
  function onCall() {
    const isByCall = isStarted || Date.now() - pausedAt < CALL_DELAY
    afterCall = isByCall ? 'play' : undefined
    if (!isByCall) return
    isWanted = isStarted = false
    report({ type: 'interrupted' })
  }

  /**
   * On iOS. The library now resumes what was heard before the call, even if the user has paused it since, but not
   * what was still loading.
   */
  function onCallEnded({ isUnplugged }: { isUnplugged: boolean }) {
    if (isUnplugged || afterCall === 'stop') void waitForResumption().then(stop)
    else if (afterCall === 'play') play()
  }

  function reportState(update?: AudioPlaylistStatus) {
    // Not the update's own values: it may have waited for the JS thread, and be older than the last "play".
    const { currentIndex, playing, isBuffering, isLoaded } = player.currentStatus
    // If the system has gone on since, only the update tells whether this track had loaded.
    const hasLoaded = currentIndex === queue.present || update?.isLoaded
    if (isBuffering || !hasLoaded) {
      hasBuffered = true
      return isAtTrack() && report({ type: 'buffering' })
    }
    // Neither buffering nor loaded: it has failed or stopped, which another update reports.
    if (!isLoaded) return

    if (playing && hasBuffered) {
      hasBuffered = false
      if (isInCall()) {
        // The system delays this "play" until the call has ended.
        player.pause()
        player.play()
        return reportState()
      }
    }

    // A call or the lock screen may change what the app has asked for.
    const hasChanged = playing !== isStarted
    if (hasChanged) isWanted = isStarted = playing
    if (playing) report({ type: isAtTrack() ? 'playing' : 'waiting' })
    else if (hasChanged) {
      pausedAt = Date.now()
      report({ type: isInCall() ? 'interrupted' : 'paused' })
    }
  }

  /** The system has gone to another entry by itself. */
  function follow(entry: number) {
    const isForward = entry > queue.present
    const hasEnded = isForward && entryProgress.hasEnded()
    const hasEndedEarly = isForward && entryProgress.hasEndedEarly()
    const position = entryProgress.getPosition()
    const wasAtTrack = isAtTrack()
    queue.present = entry
    entryProgress.begin()
    // iOS ends an mp3 where a lost connection has cut it off. So the rest is tried once more.
    const isMp3 = wasAtTrack && current?.track.type === 'default'
    if (!isAndroid && isMp3 && hasEndedEarly) return stay(position)
    // At "previous", iOS pauses a player whose track was still loading.
    if (!isForward && isStarted) player.play()
    if (!hasEnded) report({ type: 'remote', command: isForward ? 'next' : 'previous' })
    else if (wasAtTrack) report({ type: 'ended' })
  }

  function onStatus(status: AudioPlaylistStatus & { error?: unknown }) {
    const { currentIndex, currentTime: position, duration, isLoaded, error } = status
    // An update from before the app's own last step.
    if (currentIndex < queue.present && player.currentIndex >= queue.present) return
    if (currentIndex !== queue.present) follow(currentIndex)
    if (error) return onFailure()
    // After an error, `onFailure` has revived the player already. So this is Android's "stop", as in a car.
    if (isIdle(status) && isIdle(player.currentStatus)) return stop()

    if (isAtTrack() && current?.seekTarget !== undefined) return seekIfDue()
    reportState(status)
    // A listener may have loaded another track.
    if (!isLoaded || seeksUnderWay > 0 || currentIndex !== queue.present) return
    entryProgress.note(position, duration)
    if (!current || !isAtTrack()) {
      // Adds another silence behind this one, so that it never ends.
      if (player.currentIndex === queue.present) queue.setNext([])
      return
    }
    // Last, because the sleep timer may react by pausing.
    report({ type: 'progress', position, duration })
  }

  function seekIfDue() {
    if (!isAtTrack() || current?.seekTarget === undefined) return
    // iOS can seek only in what it has loaded.
    if (!isAndroid && !player.isLoaded) return
    // At once, since a seek to the end may lead on to the next track before it is done.
    entryProgress.note(current.seekTarget, player.duration)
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
    // The system may have gone on to this track by itself.
    const isThere = !isAtTrack() && queue.getUrl() === track.url
    player.muted = position > 0
    if (!isThere) queue.goTo(track)
    entryProgress.begin(position)
    revive(player)
    current = { track, entry: queue.present, seekTarget: position || undefined }
    if (lockScreen.isOn()) lockScreen.show(track).catch(ignore)
    seekIfDue()
  }

  function leave() {
    current = undefined
    // On iOS, a lost connection may have stopped the player. That is no pause.
    isStarted &&= player.playing
    player.muted = false
    if (queue.getUrl() === SILENCE.url) return
    queue.goTo(SILENCE)
    revive(player)
  }

  /** Returns to the track, or to the silence, after a step that leads nowhere. */
  function stay(position: number) {
    if (isAtTrack()) return
    if (current) load(current.track, position)
    else leave()
    if (isWanted) play()
  }

  /** Also leaves the track if the player is paused: "play" on the lock screen could not revive it. */
  function onFailure() {
    if (!isAtTrack()) return
    leave()
    // On iOS, the failure may stop the player only after this event.
    isStarted = false
    report({ type: 'failed' })
  }

  player.addListener('playlistStatusUpdate', onStatus)
  watch(player, {
    onEnded: entryProgress.noteEnd,
    // The app may have started it again since.
    onPausedWhileLoading: () => isStarted && isPaused() && stop(),
    onFailed: onFailure,
    onCall,
    onCallEnded,
    // While a track loads, the library reports none of these.
    onUnplugged: () => isWanted && stop(),
    onPause: () => isWanted && stop(),
    onLoading() {
      // A loaded track plays by now, which the library reports. A second "play" could undo the user's next "pause".
      const isLoading = !isPaused() && !player.playing
      // Unless the app has asked for it, the lock screen has.
      if (isLoading && !isWanted) report({ type: 'remote', command: 'play' })
    },
    onReset() {
      player.removeAllListeners('playlistStatusUpdate')
      report({ type: 'lost' })
    },
  })
  // Also during a call and while a track loads: otherwise the sound would come from the loudspeaker later.
  onHeadphonesUnplugged(stop)

  return {
    load,
    setUpcoming(tracks) {
      // Otherwise the system has already gone on. The app follows, and then calls this again.
      if (isAtTrack() && player.currentIndex === queue.present) queue.setNext(tracks)
    },
    wait() {
      leave()
      play()
    },
    stay,
    unload() {
      leave()
      pause()
      lockScreen.clear()
    },
    play,
    pause,
    stepAside() {
      // On Android, a film has controls of its own.
      if (!isAndroid) lockScreen.clear()
    },
    seek(position) {
      if (current) current.seekTarget = position
      seekIfDue()
    },
    setRate(rate) {
      player.playbackRate = rate
      // While a track loads, iOS takes a new rate only with "play".
      if (isStarted) player.play()
    },
    setVolume(volume) {
      player.volume = volume
    },
  }
}
