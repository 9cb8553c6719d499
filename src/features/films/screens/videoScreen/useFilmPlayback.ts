import { useEffect, useRef, useState } from 'react'

import type { FilmProgress, FilmStatus, FilmViewHandle } from '@/platform/filmView/types'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'

/** A server that stops responding raises no error, so this much buffering counts as a failure. */
const STALL_TIMEOUT = 30_000

const AT_START: FilmProgress = { position: 0, duration: 0 }

/** What the film view reports about the clip at `url`. */
export function useFilmPlayback(url: string) {
  const view = useRef<FilmViewHandle>(null)
  const [status, setStatus] = useState<FilmStatus>('buffering')
  const [progress, setProgress] = useState(AT_START)
  /** Where the clip failed. A retry continues from here. */
  const [resumeAt, setResumeAt] = useState(0)

  const [loadedUrl, setLoadedUrl] = useState(url)
  if (loadedUrl !== url) {
    setLoadedUrl(url)
    setStatus('buffering')
    setProgress(AT_START)
    setResumeAt(0)
  }

  useEffect(() => {
    if (status !== 'buffering') return
    const timer = setTimeout(() => setStatus('failed'), STALL_TIMEOUT)
    return () => clearTimeout(timer)
  }, [status, url])

  function seek(wanted: number) {
    const position = Math.max(0, Math.min(wanted, progress.duration || Infinity))
    view.current?.seek(position)
    setProgress({ ...progress, position })
    setResumeAt(0)
    if (status === 'ended' && position !== progress.duration) setStatus('ready')
  }

  function onStatus(reported: FilmStatus) {
    setStatus(reported)
    if (reported === 'ready' && resumeAt > 0) seek(resumeAt)
  }

  useOnRetry(() => {
    if (status !== 'failed') return
    setResumeAt(resumeAt || progress.position)
    setStatus('buffering')
  })

  return { view, status, onStatus, progress, setProgress, seek }
}
