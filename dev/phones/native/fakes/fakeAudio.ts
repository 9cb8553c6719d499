import type { Bridge } from '../bridge'
import { Emitter } from '../Emitter'

const DURATION = 100

/** Audio and video share it. On iOS, only one that mixes with no other app has the lock screen. */
export const audioSessionOf = (bridge: Bridge) =>
  bridge.keep('audioSession', { isMixing: true, hasKeys: false })

interface AudioSource {
  uri: string
}

const isSilence = (uri: string) => uri.includes('silence')
const isStream = (uri: string) => uri.startsWith('http')

/**
 * Behaves like expo-audio's native playlist. A track loads at once unless the test slows it down, and plays
 * on only when the test says so.
 */
export function fakeAudio(bridge: Bridge) {
  const isAndroid = bridge.os === 'android'
  const session = audioSessionOf(bridge)
  let player: AudioPlaylist | undefined
  let lockScreen: { title: string } | undefined
  /** Android's media service. In the background, only an app in the foreground gets the focus. */
  let isServiceInForeground = false
  let hasFocus = false
  let focusLosses = 0
  let isInCall = false
  let isUnplugged = false
  let canStream = true
  let isStreamingSlow = false
  /** The audible URL that the app knows of. A test that waits for it does not run ahead of the app. */
  let reportedUrl: string | undefined

  class AudioPlaylist extends Emitter {
    currentIndex = 0
    currentTime = 0
    duration = DURATION
    speed = 1
    nextSpeed = 1
    volume = 1
    muted = false
    /** Android's `playWhenReady`, and a rate above 0 on iOS. */
    isWanted = false
    /** Paused by a call, and resumed after it. */
    isInterrupted = false
    state: 'buffering' | 'ready' | 'ended' | 'failed' = 'ready'

    constructor(public sources: AudioSource[]) {
      super()
      setPlayer(this)
    }

    get uri() {
      return this.sources[this.currentIndex]?.uri ?? ''
    }
    /** While a track loads, iOS keeps the old speed for it, until the next "play". */
    set playbackRate(speed: number) {
      this.nextSpeed = speed
      if (isAndroid || this.playing) this.speed = speed
    }
    get playing() {
      return this.isWanted && this.state === 'ready'
    }
    get isBuffering() {
      return this.state === 'buffering'
    }
    get isLoaded() {
      return this.state === 'ready' || (isAndroid && this.state === 'ended')
    }
    get currentStatus() {
      const { currentIndex, currentTime, duration, isLoaded, isBuffering, playing } = this
      return { currentIndex, currentTime, duration, isLoaded, isBuffering, playing }
    }

    update(change: Partial<AudioPlaylist>, news?: object) {
      const wasWanted = this.isWanted
      const isPausedWhileLoading = isAndroid && wasWanted && this.state !== 'ready'
      Object.assign(this, change)
      if (isPausedWhileLoading && !this.isWanted) tell('onPausedWhileLoading')
      // An iPhone may also wait for a moment before it plays a loaded track.
      if (!isAndroid && this.isWanted && (this.isBuffering || !wasWanted)) tell('onLoading')
      const hasStopped = this.state === 'ended' || this.state === 'failed'
      if (hasStopped) isServiceInForeground = false
      if (isAndroid && !this.isInterrupted && (hasStopped || !this.isWanted)) loseFocus()
      const status = { ...this.currentStatus, didJustFinish: false, ...news }
      const audible = this.playing && !this.muted && !isSilence(this.uri) ? this.uri : undefined
      bridge.later(() => {
        reportedUrl = audible
        this.emit('playlistStatusUpdate', status)
      })
    }

    enter(currentIndex: number) {
      const state = this.state === 'failed' ? 'failed' : 'buffering'
      this.update({ currentIndex, currentTime: 0, duration: DURATION, state })
      if (state === 'buffering') this.load()
    }
    load() {
      if (isStream(this.uri) && !canStream) this.fail()
      else if (!isStream(this.uri) || !isStreamingSlow) this.update({ state: 'ready' })
    }
    /** Android stops. iOS reports nothing, and may also stop. Otherwise it goes on to the next track. */
    fail() {
      if (isAndroid) return this.update({ state: 'failed' }, { error: { message: 'No host' } })
      tell('onFailed')
      if (this.isLoaded) this.update({ isWanted: false, state: 'buffering' })
      else this.enter(this.currentIndex + 1)
    }
    finish(missing: number) {
      this.update({ currentTime: this.duration - missing })
      tell('onEnded')
      // An iPhone may send one more update before it goes on.
      this.update({})
      if (this.currentIndex < this.sources.length - 1) this.enter(this.currentIndex + 1)
      else this.update({ state: 'ended' }, { didJustFinish: true })
    }

    play() {
      if (isInCall) this.isInterrupted = true
      if (isInCall || (isAndroid && bridge.isInBackground && !isServiceInForeground)) return
      hasFocus = true
      this.update({ isWanted: true, speed: this.nextSpeed })
    }
    /** On iOS, that does not keep the library from playing on after a call. */
    pause() {
      this.update({ isWanted: false, isInterrupted: !isAndroid && this.isInterrupted })
    }
    next() {
      if (this.currentIndex < this.sources.length - 1) this.enter(this.currentIndex + 1)
    }
    previous() {
      if (this.currentIndex === 0) return
      // iOS builds the queue anew, and plays on only if it was audible.
      if (!isAndroid) this.isWanted = this.playing
      this.enter(this.currentIndex - 1)
    }
    async seekTo(currentTime: number) {
      if (this.state === 'failed') return this.update({ currentTime })
      // Android buffers after every seek, also within what it has loaded.
      if (isAndroid) this.update({ currentTime, state: 'buffering' })
      bridge.later(() => this.update({ currentTime, state: 'ready' }))
    }
    add(source: AudioSource) {
      this.sources.push(source)
      // On iOS a queue that had run out goes on with it.
      if (!isAndroid && this.state === 'ended') this.enter(this.sources.length - 1)
      else this.update({})
    }
    remove(index: number) {
      if (index <= this.currentIndex) throw new Error('iOS would start the present track anew.')
      this.sources.splice(index, 1)
      this.update({})
    }

    setActiveForLockScreen(_isActive: boolean, { title }: { title: string }) {
      lockScreen = { title }
      session.hasKeys = true
      isServiceInForeground ||= !bridge.isInBackground
    }
    updateLockScreenMetadata({ title }: { title: string }) {
      if (lockScreen) lockScreen = { title }
    }
    clearLockScreenControls() {
      lockScreen = undefined
      session.hasKeys = false
      isServiceInForeground = false
    }
  }

  function setPlayer(created: AudioPlaylist) {
    player = created
  }

  function loseFocus() {
    if (hasFocus) focusLosses += 1
    hasFocus = false
  }

  bridge.addExpoModule('ExpoAudio', {
    AudioPlayer: class extends Emitter {},
    AudioPlaylist,
    AudioRecorder: class extends Emitter {},
    async setAudioModeAsync({ interruptionMode }: { interruptionMode: string }) {
      // This takes longer than to load the silence.
      await new Promise<void>((resolve) => bridge.later(resolve))
      session.isMixing = !interruptionMode.startsWith('doNotMix')
    },
    async setIsAudioActiveAsync() {},
  })
  const extras = bridge.addExpoModule('PlaylistExtras', {
    async prepare(playlist: AudioPlaylist) {
      if (playlist.state !== 'failed') return
      playlist.update({ state: 'buffering' })
      playlist.load()
    },
    seek: (playlist: AudioPlaylist, seconds: number) => playlist.seekTo(seconds),
    isInCall: () => isInCall,
    isPaused: () => !player?.isWanted,
  })
  const headphones = bridge.addExpoModule('Headphones', {})
  const tell = (event: string, value?: object) => bridge.later(() => extras.emit(event, value))

  return {
    /** The URL of the audible track, once the app has been told that it plays. */
    playing: () => reportedUrl,
    /** The URL that the phone plays, even if a frozen app does not know. It may be the silence. */
    speaker: () => (player?.playing && !player.muted ? player.uri : undefined),
    /** The URLs that the system goes on to by itself. */
    upcoming: () =>
      (player?.sources.slice(player.currentIndex + 1) ?? [])
        .map(({ uri }) => uri)
        .filter((uri) => !isSilence(uri)),
    position: () => player?.currentTime,
    speed: () => player?.speed,
    lockScreenTitle: () => (!isAndroid && session.isMixing ? undefined : lockScreen?.title),
    /** "Pause" or "play". While a track loads, an iPhone has "pause" only in a car or on a watch. */
    pressLockScreen() {
      if (!isAndroid && !session.hasKeys) return
      if (!player?.isWanted) return player?.play()
      if (!isAndroid && player.isBuffering) tell('onPause')
      player.update({ isWanted: false })
    },
    /** Android's "stop", as in a car. */
    pressStop: () => player?.update({ state: 'failed' }),
    pressNext: () => lockScreen && player?.next(),
    pressPrevious: () => lockScreen && player?.previous(),
    unplugHeadphones() {
      isUnplugged = true
      bridge.later(() => (isAndroid ? headphones : extras).emit('onUnplugged'))
      if (player?.isWanted && (isAndroid || player.playing)) player.update({ isWanted: false })
    },
    /** On iOS, whatever makes a sound has it. */
    hasFocus: () => (isAndroid ? hasFocus : Boolean(player?.playing)),
    /** After each one, another app's music may start. */
    countFocusLosses: () => focusLosses,
    startCall() {
      isInCall = true
      isUnplugged = false
      // Neither system pauses a player that is buffering.
      if (player?.playing) player.update({ isWanted: false, isInterrupted: true })
      // An iPhone may do so before it reports the call.
      if (!isAndroid) tell('onCall')
    },
    endCall() {
      isInCall = false
      if (!isAndroid) tell('onCallEnded', { isUnplugged })
      hasFocus ||= Boolean(player?.isInterrupted)
      if (player?.isInterrupted) player.update({ isWanted: true, isInterrupted: false })
    },
    playTo: (currentTime: number) => player?.update({ currentTime }),
    /** The status that comes several times a second. The clock of the silence runs by itself. */
    tick: () =>
      player?.update(isSilence(player.uri) ? { currentTime: player.currentTime + 1 } : {}),
    setStalled: (isStalled: boolean) =>
      player?.update({ state: isStalled ? 'buffering' : 'ready' }),
    setDuration: (duration: number) => player?.update({ duration }),
    failTrack: () => player?.fail(),
    /** A recording may be some seconds shorter than it says. */
    finishTrack: (missing = 0) => player?.finish(missing),
    /** With `false`, no further stream can load. The present one plays on from its buffer. */
    setCanStream(value: boolean) {
      canStream = value
    },
    /** With `true`, streams load only once this is called with `false`. */
    setStreamingSlow(isSlow: boolean) {
      isStreamingSlow = isSlow
      if (!isSlow && player?.isBuffering) player.load()
    },
  }
}
