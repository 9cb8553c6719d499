/** Opens a web address in the device's browser; fails when the device refuses. */
export type OpenInBrowser = (url: string) => Promise<void>
