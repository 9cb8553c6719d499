/** A muted video that loops and covers its parent. */
export interface BackgroundFilmProps {
  /** A video from `src/resources`. */
  source: number
  isPlaying: boolean
  onFirstFrame: () => void
}
