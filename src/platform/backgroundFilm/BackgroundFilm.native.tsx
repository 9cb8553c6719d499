import { useVideoPlayer, VideoView } from 'expo-video'
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'

import { appState } from '../appState/appState'
import type { BackgroundFilmProps } from './types'

export function BackgroundFilm({ source, isPlaying, onFirstFrame }: BackgroundFilmProps) {
  const player = useVideoPlayer(source, (created) => {
    created.loop = true
    created.muted = true
    // Audio from other apps keeps playing.
    created.audioMixingMode = 'mixWithOthers'
    created.keepScreenOnWhilePlaying = false
  })

  useEffect(() => {
    if (!isPlaying) return player.pause()
    player.play()
    // The system pauses a video in the background and does not start it again.
    return appState.subscribe((status) => status === 'active' && player.play())
  }, [player, isPlaying])

  return (
    <VideoView
      player={player}
      contentFit="cover"
      nativeControls={false}
      onFirstFrameRender={onFirstFrame}
      style={StyleSheet.absoluteFill}
    />
  )
}
