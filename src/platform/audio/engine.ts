import { createDeck } from './createDeck'
import { listenToMediaKeys, showOnLockScreen } from './mediaSession'
import type { AudioTrack, CreateEngine, EngineEvent } from './types'

/** Seconds before a track's end at which the next one is fetched. */
const PREPARE_AHEAD = 30

/** Two elements alternate: while one plays, the other may preload the next track. */
export const createEngine: CreateEngine = (report) => {
  function addDeck() {
    const deck = createDeck((event) => deck === active && onEvent(event))
    return deck
  }
  let active: ReturnType<typeof createDeck> = addDeck()
  let spare = addDeck()
  let hasPlayed = false
  let next: AudioTrack | undefined

  function onEvent(event: EngineEvent) {
    if (event.type === 'progress' && event.duration - event.position < PREPARE_AHEAD) prepareNext()
    report(event)
  }

  function prepareNext() {
    if (next && !spare.holds(next.url)) spare.load(next)
    next = undefined
  }

  listenToMediaKeys((command) => report({ type: 'remote', ...command }))

  return {
    load(track, position) {
      next = undefined
      if (spare.holds(track.url)) [active, spare] = [spare, active]
      else active.load(track)
      spare.clear()
      if (position > 0) active.seek(position)
      showOnLockScreen(track)
    },
    setUpcoming: ([track]) => (next = track),
    // Also drops events that are still pending.
    wait: () => active.clear(),
    stay: () => undefined,
    unload() {
      active.clear()
      spare.clear()
      showOnLockScreen(undefined)
    },
    play() {
      // Safari allows autoplay only on an element that has been started by a user gesture.
      if (!hasPlayed) spare.clear()
      hasPlayed = true
      active.play()
    },
    pause: () => active.pause(),
    stepAside: () => undefined,
    seek: (position) => active.seek(position),
    setRate(rate) {
      // A new source starts at the default rate.
      active.element.defaultPlaybackRate = rate
      active.element.playbackRate = rate
    },
    setVolume(volume) {
      active.element.volume = volume
    },
  }
}
