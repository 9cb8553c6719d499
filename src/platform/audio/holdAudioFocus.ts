import type { HoldAudioFocus } from './types'

/** In a browser, the system decides what is heard. */
export const holdAudioFocus: HoldAudioFocus = () => {}
