import { Asset } from 'expo-asset'
import { useEffect, useRef } from 'react'

import type { BackgroundFilmProps } from './types'

// A plain element: the phones' player would weigh on the first screen and leaves refusals uncaught.
export function BackgroundFilm({ source, isPlaying, onFirstFrame }: BackgroundFilmProps) {
  const video = useRef<HTMLVideoElement>(null)

  useEffect(() => {
    if (!isPlaying) return video.current?.pause()
    video.current?.play().catch(() => {
      // Refused, or left before it began: `onFirstFrame` never comes.
    })
  }, [isPlaying])

  return (
    <video
      ref={video}
      src={Asset.fromModule(source).uri}
      loop
      muted
      playsInline
      disablePictureInPicture
      onPlaying={onFirstFrame}
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' }}
    />
  )
}
