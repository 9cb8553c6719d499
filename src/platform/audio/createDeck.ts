import { files } from '../files/files'
import { loadHls } from '../hls/loadHls'
import { toLocalPath } from './localUrl'
import type { AudioTrack, EngineEvent } from './types'

/** Wraps one HTML audio element and the code that loads a track into it. */
export function createDeck(report: (event: EngineEvent) => void) {
  const element = new Audio()
  element.preload = 'auto'
  /**
   * The element's current source; an async step that finishes after it was replaced does nothing.
   */
  let source: { url: string; isAttached?: boolean; hls?: { destroy(): void } } | undefined
  let isWanted = false
  /** The position to seek to once the duration is known. */
  let startAt = 0

  function fail() {
    clear()
    report({ type: 'failed' })
  }

  function reportProgress() {
    if (element.readyState === element.HAVE_NOTHING || startAt > 0) return
    const duration = Number.isFinite(element.duration) ? element.duration : 0
    report({ type: 'progress', position: element.currentTime, duration })
  }

  element.onplaying = () => !element.paused && report({ type: 'playing' })
  element.onwaiting = () => report({ type: 'buffering' })
  // "pause" also comes just before "ended", and late, when the next `play` has been called.
  element.onpause = () => element.paused && !element.ended && report({ type: 'paused' })
  element.onended = () => report({ type: 'ended' })
  element.onerror = () => source && fail()
  element.ontimeupdate = reportProgress
  element.onloadedmetadata = () => {
    if (startAt > 0) seek(startAt)
    reportProgress()
  }

  function seek(position: number) {
    const isReady = element.readyState > element.HAVE_NOTHING
    startAt = isReady ? 0 : position
    if (isReady) element.currentTime = position
  }

  function play() {
    isWanted = true
    if (!source?.isAttached) return
    element.play().catch((error: unknown) => {
      // Other rejections are caused by our own next call, or also arrive as the element's error
      // event.
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError'
      if (isRefused) report({ type: 'paused' })
    })
  }

  function pause() {
    isWanted = false
    element.pause()
  }

  function clear() {
    source?.hls?.destroy()
    source = undefined
    isWanted = false
    startAt = 0
    element.removeAttribute('src')
    // Frees the buffers and drops the events that are still pending.
    element.load()
  }

  async function attach({ url, type }: AudioTrack, mine: NonNullable<typeof source>) {
    const path = toLocalPath(url)
    const sourceUrl = path ? await files.playable(path) : url
    const attachStream = type === 'hls' && (await loadHls(element))
    if (source !== mine) return

    if (attachStream) mine.hls = attachStream(sourceUrl, fail)
    else element.src = sourceUrl
    mine.isAttached = true
    if (isWanted) play()
  }

  function load(track: AudioTrack) {
    clear()
    const mine = { url: track.url }
    source = mine
    attach(track, mine).catch(() => source === mine && fail())
  }

  return { element, holds: (url: string) => source?.url === url, load, clear, play, pause, seek }
}
