export interface Transfer {
  /** Finds a transfer again that has outlived the app. */
  id: string
  url: string
  /** A path in the documents folder. A file that is there stays until the new one is whole. */
  destination: string
  headers?: Record<string, string>
  signal: AbortSignal
  /** Called whenever bytes have arrived. */
  onProgress(): void
}

/** Rejects when aborted or failed; a refused request's error has the HTTP status as its `code`. */
export type Download = (transfer: Transfer) => Promise<void>
