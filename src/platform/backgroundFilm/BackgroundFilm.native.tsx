import { useVideoPlayer, VideoView } from 'expo-video'
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'

import { appState } from '../appState/appState'
import type { BackgroundFilmProps } from './types'

export function BackgroundFilm({ source, isPlaying, onFirstFrame }: BackgroundFilmProps) {
  const player = useVideoPlayer(source, (created) => {
    created.loop = true
    created.muted = true
    // Whatever else the user is listening to goes on.
    created.audioMixingMode = 'mixWithOthers'
    created.keepScreenOnWhilePlaying = false
  })

  useEffect(() => {
    if (!isPlaying) return player.pause()
    player.play()
    // The system pauses a film in the background and does not start it again.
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
