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
   * Gives presses of the back button, the browser's or Android's, to something that lies over the
   * screen, until the returned function is called. The latest caller is served first.
   */
  interceptBack(onBack: () => void): () => void
}
