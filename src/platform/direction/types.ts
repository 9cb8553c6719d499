export interface Direction {
  /** The layout direction of this run. It never changes while the app runs. */
  isRTL: () => boolean
  /** Chooses the layout direction from the next start on. */
  setRTL: (rightToLeft: boolean) => void
}
