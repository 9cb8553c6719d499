import { useEvent, useEventListener } from 'expo'
import { useVideoPlayer, VideoView } from 'expo-video'
import { useEffect, useEffectEvent, useImperativeHandle, useLayoutEffect } from 'react'
import { StyleSheet } from 'react-native'

import { appState } from '../appState/appState'
import { onHeadphonesUnplugged } from '../audio/onHeadphonesUnplugged'
import type { FilmViewProps } from './types'

/** The player also stops briefly before it reports buffering or the end. */
const INTERRUPTION_DELAY = 1000

export function FilmView(props: FilmViewProps) {
  const { url, type, isPaused, onStatus, onProgress, onInterrupted, ref } = props
  const interrupt = useEffectEvent(onInterrupted)
  const player = useVideoPlayer(
    { uri: url, contentType: type === 'm3u8' ? 'hls' : 'auto' },
    (created) => {
      created.timeUpdateEventInterval = 0.25
      created.audioMixingMode = 'doNotMix'
    },
  )
  const { status } = useEvent(player, 'statusChange', { status: player.status })
  const { isPlaying } = useEvent(player, 'playingChange', { isPlaying: player.playing })

  useImperativeHandle(ref, () => ({
    seek(position) {
      player.currentTime = position
    },
  }))

  const reportProgress = (position: number) =>
    onProgress({ position, duration: player.duration || 0 })
  useEventListener(player, 'timeUpdate', ({ currentTime }) => reportProgress(currentTime))
  useEventListener(player, 'playToEnd', () => onStatus('ended'))

  const reportStatus = useEffectEvent(() => {
    if (status === 'loading') onStatus('buffering')
    if (status === 'error') onStatus('failed')
    if (status === 'readyToPlay') {
      onStatus('ready')
      reportProgress(player.currentTime || 0)
    }
  })
  useEffect(() => reportStatus(), [status])

  useEffect(() => {
    if (isPaused) return player.pause()
    player.play()
    return appState.subscribe((state) => state === 'background' && interrupt())
  }, [player, isPaused])
  useEffect(() => onHeadphonesUnplugged(() => interrupt()), [])

  useEffect(() => {
    if (isPaused || isPlaying || status !== 'readyToPlay') return
    const timer = setTimeout(() => interrupt(), INTERRUPTION_DELAY)
    return () => clearTimeout(timer)
  }, [isPaused, isPlaying, status])

  // A layout effect, because `useVideoPlayer` releases the player in a passive one.
  useLayoutEffect(() => () => player.pause(), [player])

  return (
    <VideoView
      player={player}
      contentFit="contain"
      nativeControls={false}
      allowsVideoFrameAnalysis={false}
      style={StyleSheet.absoluteFill}
    />
  )
}
