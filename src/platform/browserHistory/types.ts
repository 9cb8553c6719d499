export interface BackTarget {
  /** How many times "back" can be pressed before it leaves the app. */
  getDepth(): number
  goBack(): void
  /** Reports every change of the depth. */
  subscribe(listener: () => void): () => void
}

export interface BrowserHistory {
  /** Makes the browser's back button work like a phone's, until the returned function is called. */
  follow(target: BackTarget): () => void
  /**
   * Sends back-button presses (the browser's or Android's), and Escape, to an overlay, until the
   * returned function is called. The most recent handler has priority.
   */
  interceptBack(onBack: () => void): () => void
}
