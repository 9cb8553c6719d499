import { DEFAULT_VIBRATION_MS, type Vibrate } from './types'

export const vibrate: Vibrate = ({ duration = DEFAULT_VIBRATION_MS } = {}) => {
  if (typeof navigator === 'undefined' || !('vibrate' in navigator)) return
  // Before the first press on the page a browser refuses, with an error in the console.
  if (navigator.userActivation.hasBeenActive) navigator.vibrate(duration)
}
