export interface LinkObject {
  canonicalId: string
  title: string
  description: string
  feature: string
  /** Comes back as the delivery's `params` when the link is opened. */
  metadata: Record<string, string>
}

/** What the service says about an opened link; empty for a start without one. Not validated yet. */
export interface LinkDelivery {
  error?: unknown
  params?: Record<string, unknown>
}

export interface IncomingLinks {
  /** The link with which the app was started. It is returned only once. */
  takeInitial(): Promise<string | undefined>
  subscribe(listener: (link: string) => void): () => void
}
