import { useEffect, useRef } from 'react'

import type { BackgroundFilmProps } from './types'

// A plain element: the native player's library would enlarge the first script and leaves `play()`
// rejections unhandled.
export function BackgroundFilm({ source, isPlaying, onFirstFrame }: BackgroundFilmProps) {
  const video = useRef<HTMLVideoElement>(null)

  useEffect(() => {
    if (!isPlaying) return video.current?.pause()
    video.current?.play().catch(() => {
      // Blocked, or unmounted before it started: `onFirstFrame` is never called.
    })
  }, [isPlaying])

  return (
    <video
      ref={video}
      // In a browser an imported video is its URL.
      src={String(source)}
      loop
      muted
      playsInline
      disablePictureInPicture
      onPlaying={onFirstFrame}
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' }}
    />
  )
}
