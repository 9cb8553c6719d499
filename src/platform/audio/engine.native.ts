import {
  type AudioStatus,
  clearAllPreloadedSources,
  createAudioPlayer,
  preload,
  setAudioModeAsync,
} from 'expo-audio'

import { files } from '../files/files'
import { isAndroid } from '../os/os'
import { getArtwork } from './getArtwork'
import { toLocalPath } from './localAddress'
import type { AudioTrack, CreateEngine } from './types'

const FORWARD_BUFFER_SECONDS = 100
const STREAM_LIST = 'Tavora/stream.m3u8'

/** A missed optimisation or setting: the track still plays, or reports its own failure. */
const ignore = () => undefined

async function getAddress({ url, type }: AudioTrack) {
  const path = toLocalPath(url)
  if (path) return files.playable(path)
  if (!isAndroid || type !== 'hls' || /\.m3u8($|\?)/.test(url)) return url

  // Android knows a stream only by its ending, so it gets a list that points to the stream.
  await files.writeText(STREAM_LIST, `#EXTM3U\n#EXT-X-STREAM-INF:BANDWIDTH=64000\n${url}\n`)
  return files.playable(STREAM_LIST)
}

/** The lock screen acts on the phone's player directly; what it did arrives as a status. */
export const createEngine: CreateEngine = (report) => {
  const player = createAudioPlayer(null, {
    updateInterval: 250,
    keepAudioSessionActive: true,
    preferredForwardBufferDuration: FORWARD_BUFFER_SECONDS,
  })
  let source: { isAttached?: boolean; hasPlayed?: boolean; hasEnded?: boolean } | undefined
  let isWanted = false
  let rate = 1
  /** Where to go once the track is loaded. */
  let startAt = 0
  let seeksUnderWay = 0

  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: true,
    interruptionMode: 'doNotMix',
  }).catch(ignore)

  function seek(position: number) {
    const isReady = source?.isAttached && player.isLoaded
    startAt = isReady ? 0 : position
    if (!isReady) return
    seeksUnderWay += 1
    void player
      .seekTo(position, 0, 0)
      .catch(ignore)
      .then(() => (seeksUnderWay -= 1))
  }

  function onStatus(status: AudioStatus) {
    if (!source?.isAttached || source.hasEnded) return
    if (status.error) return report({ type: 'failed' })
    if (status.didJustFinish) {
      source.hasEnded = true
      return report({ type: 'ended' })
    }

    const { currentTime: position, duration, isLoaded, isBuffering, playing } = status
    if (isLoaded && startAt > 0) seek(startAt)
    const isSettled = isLoaded && startAt === 0 && seeksUnderWay === 0
    if (isSettled) report({ type: 'progress', position, duration })

    if (isBuffering) return report({ type: 'buffering' })
    // The player also stands still before it begins, and for a moment before it tells of the end.
    const isPaused = source.hasPlayed && !playing && duration - position > 0.5
    source.hasPlayed = playing
    if (playing) report({ type: 'playing' })
    else if (isPaused) report({ type: 'paused' })
  }

  async function attach(track: AudioTrack, mine: NonNullable<typeof source>) {
    const uri = await getAddress(track)
    if (source !== mine) return
    player.replace({ uri })
    player.setPlaybackRate(rate, 'high')
    player.setActiveForLockScreen(
      true,
      {
        title: track.title,
        artist: track.artist,
        albumTitle: track.album,
        artworkUrl: getArtwork(track),
      },
      { showSeekBackward: true, showSeekForward: true },
    )
    mine.isAttached = true
    if (isWanted) player.play()
    clearAllPreloadedSources().catch(ignore)
  }

  function pause() {
    isWanted = false
    player.pause()
  }

  player.addListener('playbackStatusUpdate', onStatus)

  return {
    load(track, position) {
      const mine = {}
      source = mine
      startAt = position
      pause()
      attach(track, mine).catch(() => source === mine && report({ type: 'failed' }))
    },
    prepare({ url, type }) {
      // Android would answer every part of a preloaded stream with the bytes of its list.
      if (!toLocalPath(url) && !(isAndroid && type === 'hls')) preload({ uri: url }).catch(ignore)
    },
    unload() {
      source = undefined
      pause()
      player.clearLockScreenControls()
      clearAllPreloadedSources().catch(ignore)
    },
    play() {
      isWanted = true
      if (source?.isAttached) player.play()
    },
    pause,
    seek,
    setRate(value) {
      rate = value
      player.setPlaybackRate(rate, 'high')
    },
    setVolume(volume) {
      player.volume = volume
    },
  }
}
