export interface Transfer {
  /** Identifies the transfer when it is continued later, even after a restart of the app. */
  id: string
  /** Only a transfer with the same variant is continued, since another one is a different file. */
  variant?: string
  url: string
  /** A path in the documents folder. A file that is there stays until the new one is whole. */
  destination: string
  headers?: Record<string, string>
  /** The title of the notification that Android shows while files are transferred. */
  title: string
  signal: AbortSignal
  /**
   * Called when the transfer is aborted. If it returns true, phones keep the part that has arrived,
   * and continue from there the next time.
   */
  isNeededLater?: () => boolean
  /** Called whenever bytes have arrived. */
  onProgress(): void
  /** Called if the system has put the transfer into a queue of its own, as iOS does. */
  onQueued(): void
}

/**
 * Rejects when aborted or failed. A refused request's error has the HTTP status as its `code`, or is an
 * `ExpiredUrlError` if it comes late.
 */
export type Download = (transfer: Transfer) => Promise<void>

/** Deletes the transfers that the system has kept. Call it when none is needed any more. */
export type DiscardLeftovers = () => Promise<void>
