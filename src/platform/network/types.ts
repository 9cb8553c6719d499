export interface NetworkReport {
  isConnected: boolean
  /** Null while it is not known yet. */
  isInternetReachable?: boolean | null
  /** "wifi", "cellular", "none" and the like. */
  type?: string | null
  details?: { cellularGeneration?: string | null }
}

export interface Network {
  fetch(): Promise<NetworkReport>
  /** Reports the current state soon, then every change. Returns the unsubscribe function. */
  subscribe(listener: (report: NetworkReport) => void): () => void
}
