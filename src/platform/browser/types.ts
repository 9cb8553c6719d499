/** Opens a URL in the device's browser; rejects when the device cannot open it. */
export type OpenInBrowser = (url: string) => Promise<void>
