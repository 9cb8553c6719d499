import type { RootState } from '@/store/rootState'

import { audioPlayer } from './audioPlayer'

const FADE_STEPS = 20
const STEP_TIME = 20

/** When the sleep timer ends, in ms. Older versions stored a date, which comes back as a string. */
export function getSleepTimeEnd({ settings }: RootState) {
  const stored: Date | number | string | false = settings.sleepTimeDate
  return (stored && new Date(stored).getTime()) || undefined
}

/**
 * Calls back at `time`. Android suspends timers in the background, so every event of the player
 * also checks the clock.
 */
function callAt(time: number, callback: (wasWanted: boolean) => void) {
  let wasWanted = audioPlayer.isWanted()
  const timer = setTimeout(fire, time - Date.now())
  const unsubscribe = audioPlayer.subscribe(() => {
    if (Date.now() >= time) fire()
    wasWanted = audioPlayer.isWanted()
  })

  function cancel() {
    clearTimeout(timer)
    unsubscribe()
  }
  function fire() {
    cancel()
    callback(wasWanted)
  }
  return cancel
}

function fadeOut(start: number) {
  const step = Math.floor((Date.now() - start) / STEP_TIME)
  if (step < FADE_STEPS) {
    audioPlayer.setVolume(1 - step / FADE_STEPS)
    callAt(start + (step + 1) * STEP_TIME, () => fadeOut(start))
  } else {
    audioPlayer.pause()
    audioPlayer.setVolume(1)
  }
}

/** Fades the sound out and pauses at `end`, unless that has passed. Returns a cancel function. */
export function startSleepTimer(end: number | undefined) {
  audioPlayer.setBedtime(end)
  if (!end || end <= Date.now()) return undefined
  // If the player was paused when the time came, the next "play" may be the first event after it.
  return callAt(end, (wasWanted) => wasWanted && fadeOut(Date.now()))
}
