export interface Direction {
  /** The layout direction, which never changes while the app runs. */
  isRTL: () => boolean
  /** Chooses the layout direction for the next launch. */
  setRTL: (rightToLeft: boolean) => void
}
