import type { Bridge } from '../bridge'
import { Emitter } from '../Emitter'
import { noop } from '../stub'

const DURATION = 100

/** Audio and video share it. On iOS, only one that mixes with no other app has the lock screen. */
export const audioSessionOf = (bridge: Bridge) => bridge.keep('audioSession', { isMixing: true })

/** expo-audio. Every track loads at once, and time passes only when a test says so. */
export function fakeAudio(bridge: Bridge) {
  const status = {
    currentTime: 0,
    duration: DURATION,
    isLoaded: false,
    isBuffering: false,
    playing: false,
  }
  const players: Emitter[] = []
  const session = audioSessionOf(bridge)
  let source: string | undefined
  let lockScreenTitle: string | undefined
  /** Who keeps other apps silent, and gets paused by a call. */
  let focusHolder: 'AudioFocus' | 'expo-audio' | undefined
  let focusLosses = 0
  let isInCall = false
  /** Changes only when the app has been told, so that a test does not run ahead of it. */
  let isHeard = false

  const isAudible = () => status.playing && !status.isBuffering

  function loseFocus() {
    if (focusHolder) focusLosses += 1
    focusHolder = undefined
  }

  function update(change: Partial<typeof status>, news?: object) {
    const wasAudible = isAudible()
    const event = { ...Object.assign(status, change), ...news }
    // As AudioModule.kt does. Only `play` from JavaScript takes the focus back.
    if (wasAudible && !isAudible() && focusHolder === 'expo-audio') loseFocus()
    bridge.later(() => {
      isHeard = event.playing && !event.isBuffering
      players.forEach((player) => player.emit('playbackStatusUpdate', event))
    })
  }

  class AudioPlayer extends Emitter {
    currentStatus = status
    setPlaybackRate = noop

    constructor() {
      super()
      players.push(this)
    }
    get isLoaded() {
      return status.isLoaded
    }
    replace(next: { uri?: string } | null) {
      source = next?.uri
      update({ currentTime: 0, isLoaded: Boolean(source), playing: false })
    }
    play() {
      if (!session.isMixing) focusHolder = 'expo-audio'
      update({ playing: true })
    }
    pause() {
      update({ playing: false })
    }
    async seekTo(currentTime: number) {
      // Android buffers after every seek, also within what it has loaded.
      update({ currentTime, isBuffering: bridge.os === 'android' })
      bridge.later(() => update({ isBuffering: false }))
    }
    setActiveForLockScreen(_isActive: boolean, metadata: { title: string }) {
      lockScreenTitle = metadata.title
    }
    updateLockScreenMetadata(metadata: { title: string }) {
      lockScreenTitle = metadata.title
    }
    clearLockScreenControls() {
      lockScreenTitle = undefined
    }
  }

  bridge.addExpoModule('ExpoAudio', {
    AudioPlayer,
    AudioRecorder: class extends Emitter {},
    async setAudioModeAsync({ interruptionMode }: { interruptionMode: string }) {
      session.isMixing = interruptionMode !== 'doNotMix'
    },
    preload: async () => undefined,
    clearAllPreloadedSources: async () => undefined,
  })
  const headphones = bridge.addExpoModule('Headphones', {})
  const focus = bridge.addExpoModule('AudioFocus', {
    request() {
      if (!isInCall) focusHolder = 'AudioFocus'
      return !isInCall
    },
    abandon: loseFocus,
  })

  return {
    /** The URL of the track that is audible. */
    playing: () => (isHeard ? source : undefined),
    position: () => status.currentTime,
    lockScreenTitle: () => (bridge.os === 'ios' && session.isMixing ? undefined : lockScreenTitle),
    /** Android's lock screen starts the player without asking for the audio focus. */
    pressLockScreen: () => update({ playing: !status.playing }),
    /** iOS pauses by itself. */
    unplugHeadphones() {
      if (bridge.os === 'ios') update({ playing: false })
      else bridge.later(() => headphones.emit('onUnplugged'))
    },
    /** On iOS, all sound has it. */
    hasFocus: () => (bridge.os === 'ios' ? status.playing : Boolean(focusHolder)),
    /** At each one, the music of another app may start. */
    countFocusLosses: () => focusLosses,
    startCall() {
      isInCall = true
      bridge.later(() => focus.emit('onLost', { isTemporary: true }))
    },
    /** Only who has not abandoned the focus meanwhile gets it back. */
    endCall() {
      isInCall = false
      if (focusHolder) bridge.later(() => focus.emit('onRegained'))
    },
    playTo: (currentTime: number) => update({ currentTime }),
    setStalled: (isBuffering: boolean) => update({ isBuffering }),
    setDuration: (duration: number) => update({ duration }),
    failTrack: () => update({ playing: false }, { error: 'The host did not respond' }),
    finishTrack: () =>
      update({ currentTime: status.duration, playing: false }, { didJustFinish: true }),
  }
}
