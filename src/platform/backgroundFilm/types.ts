/** A silent film that loops and covers its parent. */
export interface BackgroundFilmProps {
  /** A film of `src/resources`. */
  source: number
  isPlaying: boolean
  onFirstFrame: () => void
}
