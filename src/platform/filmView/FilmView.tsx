import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react'

import { loadHls } from '../hls/loadHls'
import type { FilmViewProps } from './types'

// A plain element: the native player's library has no HLS fallback for browsers, and leaves
// `play()` rejections unhandled.
export function FilmView(props: FilmViewProps) {
  const { url, type, isPaused, onStatus, onProgress, onInterrupted, ref } = props
  const video = useRef<HTMLVideoElement>(null)
  const fail = useEffectEvent(() => onStatus('failed'))
  const interrupt = useEffectEvent(onInterrupted)

  useImperativeHandle(ref, () => ({
    seek(position) {
      if (video.current) video.current.currentTime = position
    },
  }))

  useEffect(() => {
    const element = video.current
    if (!element) return
    let isMounted = true
    let hls: { destroy(): void } | undefined

    const attach = async () => {
      const attachStream = type === 'm3u8' && (await loadHls(element))
      if (!isMounted) return
      if (attachStream) hls = attachStream(url, fail)
      else element.src = url
    }
    attach().catch(() => isMounted && fail())

    return () => {
      isMounted = false
      hls?.destroy()
      element.removeAttribute('src')
      // Frees the buffers and ends the download.
      element.load()
    }
  }, [url, type])

  useEffect(() => {
    if (isPaused) return video.current?.pause()
    video.current?.play().catch((error: unknown) => {
      // Other rejections are caused by our own next call, or also arrive as an error event.
      if (error instanceof DOMException && error.name === 'NotAllowedError') interrupt()
    })
  }, [isPaused, url])

  function reportProgress() {
    const { currentTime = 0, duration = 0 } = video.current ?? {}
    onProgress({ position: currentTime, duration: Number.isFinite(duration) ? duration : 0 })
  }

  return (
    <video
      ref={video}
      playsInline
      preload="auto"
      // The source of a stream may be attached after `play()` was called.
      autoPlay={!isPaused}
      onWaiting={() => onStatus('buffering')}
      onCanPlay={({ currentTarget }) => !currentTarget.ended && onStatus('ready')}
      // It also comes late, when the film has been sent back to its start.
      onEnded={({ currentTarget }) => currentTarget.ended && onStatus('ended')}
      onError={() => onStatus('failed')}
      // "pause" also comes just before "ended", just after "error", and late, when `play()` has been
      // called again.
      onPause={({ currentTarget: { paused, ended, error } }) =>
        !isPaused && paused && !ended && !error && onInterrupted()
      }
      onDurationChange={reportProgress}
      onTimeUpdate={reportProgress}
      style={{ position: 'absolute', width: '100%', height: '100%' }}
    />
  )
}
