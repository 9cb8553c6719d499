import {
  type AudioStatus,
  clearAllPreloadedSources,
  createAudioPlayer,
  preload,
  setAudioModeAsync,
} from 'expo-audio'

import { files } from '../files/files'
import { isAndroid } from '../os/os'
import { createLockScreen } from './createLockScreen'
import { toLocalPath } from './localUrl'
import { onHeadphonesUnplugged } from './onHeadphonesUnplugged'
import type { AudioTrack, CreateEngine } from './types'

const FORWARD_BUFFER_SECONDS = 100
const STREAM_LIST = 'Tavora/stream.m3u8'

/** A missed optimisation or setting: the track still plays, or reports its own failure. */
const ignore = () => undefined

async function getUrl({ url, type }: AudioTrack) {
  const path = toLocalPath(url)
  if (path) return files.playable(path)
  if (!isAndroid || type !== 'hls' || /\.m3u8($|\?)/.test(url)) return url

  // Android detects a stream only by its file extension, so it gets a playlist that points to the
  // stream.
  await files.writeText(STREAM_LIST, `#EXTM3U\n#EXT-X-STREAM-INF:BANDWIDTH=64000\n${url}\n`)
  return files.playable(STREAM_LIST)
}

const setAudioMode = () =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: true,
    // On Android, `holdAudioFocus` does more.
    interruptionMode: isAndroid ? 'mixWithOthers' : 'doNotMix',
  }).catch(ignore)

interface Source {
  track: AudioTrack
  /** The position to seek to as soon as the native player is ready. */
  seekTarget?: number
  isAttached?: boolean
  wasPlaying?: boolean
  hasEnded?: boolean
}

/** The lock screen controls the native player directly; the result arrives as a status update. */
export const createEngine: CreateEngine = (report) => {
  const player = createAudioPlayer(null, {
    updateInterval: 250,
    keepAudioSessionActive: true,
    preferredForwardBufferDuration: FORWARD_BUFFER_SECONDS,
  })
  const lockScreen = createLockScreen(player)
  let source: Source | undefined
  let isWanted = false
  let rate = 1
  let seeksUnderWay = 0

  /** Waits for a pending seek, so that the track's first moment is not heard before it. */
  const getDueTrack = () =>
    isWanted && source?.isAttached && source.seekTarget === undefined ? source.track : undefined

  function playIfWanted() {
    // Each time, because on iOS any video changes the shared audio session, and the lock screen
    // then has no controls.
    if (getDueTrack()) void setAudioMode().then(startSound)
  }

  function startSound() {
    const track = getDueTrack()
    if (!track) return
    lockScreen.show(track).catch(ignore)
    try {
      player.play()
    } catch {
      // iOS refuses to play during a phone call.
      report({ type: 'paused' })
    }
  }

  function seekIfDue() {
    if (!source?.isAttached || source.seekTarget === undefined) return
    // iOS can seek only in what it has loaded.
    if (!isAndroid && !player.isLoaded) return
    seeksUnderWay += 1
    void player
      .seekTo(source.seekTarget, 0, 0)
      .catch(ignore)
      .then(() => (seeksUnderWay -= 1))
    source.seekTarget = undefined
  }

  function onStatus({ error, didJustFinish }: AudioStatus) {
    if (!source?.isAttached || source.hasEnded) return
    if (error) return report({ type: 'failed' })

    // Status updates queue for the JS thread, so this one may be about the previous track.
    const { currentTime: position, duration, isLoaded, isBuffering, playing } = player.currentStatus
    if (didJustFinish && isLoaded) {
      source.hasEnded = true
      return report({ type: 'ended' })
    }
    if (source.seekTarget !== undefined) {
      seekIfDue()
      return playIfWanted()
    }

    // The player also reports "not playing" before it starts, and briefly before it reports the
    // end.
    const isPaused = source.wasPlaying && !playing && duration - position > 0.5
    if (!isBuffering) source.wasPlaying = playing
    // Started from the lock screen or a headset, without the audio mode. While buffering, a paused
    // player can still report "playing".
    if (playing && !isBuffering && !isWanted) {
      isWanted = true
      playIfWanted()
    }

    if (isBuffering) report({ type: 'buffering' })
    else if (playing) report({ type: 'playing' })
    else if (isPaused) report({ type: 'paused' })
    // Last, because the sleep timer may react by pausing.
    if (isLoaded && seeksUnderWay === 0) report({ type: 'progress', position, duration })
  }

  async function attach(mine: Source) {
    const uri = await getUrl(mine.track)
    if (source !== mine) return
    player.replace({ uri })
    player.setPlaybackRate(rate, 'high')
    mine.isAttached = true
    // A track that is loaded but has not played shows no notification.
    if (lockScreen.isOn()) lockScreen.show(mine.track).catch(ignore)
    seekIfDue()
    playIfWanted()
    clearAllPreloadedSources().catch(ignore)
  }

  function pause() {
    isWanted = false
    player.pause()
  }

  player.addListener('playbackStatusUpdate', onStatus)
  onHeadphonesUnplugged(() => report({ type: 'paused' }))

  return {
    load(track, position) {
      const mine = { track, seekTarget: position || undefined }
      source = mine
      pause()
      attach(mine).catch(() => source === mine && report({ type: 'failed' }))
    },
    prepare({ url, type }) {
      // Android would serve the playlist's bytes for every segment of a preloaded stream.
      if (!toLocalPath(url) && !(isAndroid && type === 'hls')) preload({ uri: url }).catch(ignore)
    },
    unload() {
      source = undefined
      pause()
      lockScreen.clear()
      clearAllPreloadedSources().catch(ignore)
    },
    play() {
      isWanted = true
      playIfWanted()
    },
    pause,
    seek(position) {
      if (source) source.seekTarget = position
      seekIfDue()
    },
    setRate(value) {
      rate = value
      player.setPlaybackRate(rate, 'high')
    },
    setVolume(volume) {
      player.volume = volume
    },
  }
}
