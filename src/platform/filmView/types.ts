import type { Ref } from 'react'

export type FilmStatus = 'buffering' | 'ready' | 'ended' | 'failed'

/** In seconds; the duration is 0 until it is known. */
export interface FilmProgress {
  position: number
  duration: number
}

export interface FilmViewHandle {
  seek(position: number): void
}

/** A video without controls that fills its parent. It begins as "buffering". */
export interface FilmViewProps {
  url: string
  type: 'mp4' | 'm3u8'
  isPaused: boolean
  onStatus: (status: FilmStatus) => void
  onProgress: (progress: FilmProgress) => void
  /** The system paused the video or refused to start it: a call, a media key, blocked autoplay. */
  onInterrupted: () => void
  ref?: Ref<FilmViewHandle>
}
