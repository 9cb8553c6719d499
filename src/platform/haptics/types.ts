interface VibrateOptions {
  /** The kind of impulse on iOS. */
  iosMethod?: 'impactLight' | 'impactHeavy'
  /** The length of the vibration elsewhere, in ms. */
  duration?: number
}

export type Vibrate = (options?: VibrateOptions) => void

export const DEFAULT_VIBRATION_MS = 100
