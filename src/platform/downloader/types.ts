export interface Transfer {
  /** Finds a transfer again that has outlived the app, or was kept for later. */
  id: string
  /** Tells apart what may be fetched under this id: half of one file is no use to another. */
  variant?: string
  url: string
  /** A path in the documents folder. A file that is there stays until the new one is whole. */
  destination: string
  headers?: Record<string, string>
  signal: AbortSignal
  /**
   * Asked when the transfer is aborted: whether it will be asked for again. Phones then keep what has
   * arrived, and go on from there.
   */
  isNeededLater?: () => boolean
  /** Called whenever bytes have arrived. */
  onProgress(): void
}

/** Rejects when aborted or failed; a refused request's error has the HTTP status as its `code`. */
export type Download = (transfer: Transfer) => Promise<void>

/** Ends what the system still keeps of transfers, once nothing more is wanted. */
export type DiscardLeftovers = () => Promise<void>
