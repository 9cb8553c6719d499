import { createDeck } from './createDeck'
import { listenToMediaKeys, showOnLockScreen } from './mediaSession'
import type { CreateEngine } from './types'

/** Two elements alternate: while one plays, the other may preload the next track. */
export const createEngine: CreateEngine = (report) => {
  function addDeck() {
    const deck = createDeck((event) => deck === active && report(event))
    return deck
  }
  let active: ReturnType<typeof createDeck> = addDeck()
  let spare = addDeck()
  let hasPlayed = false

  listenToMediaKeys((command) => report({ type: 'remote', ...command }))

  return {
    load(track, position) {
      if (spare.holds(track.url)) [active, spare] = [spare, active]
      else active.load(track)
      spare.clear()
      if (position > 0) active.seek(position)
      showOnLockScreen(track)
    },
    prepare: (track) => spare.load(track),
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
