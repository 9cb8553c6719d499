const SCHEME = 'file://'

/** A track's address for a file. It outlives the run, which the folder's own place may not. */
export const toLocalAddress = (path: string) => SCHEME + path

/** The file that an address names; nothing for a stream. */
export const toLocalPath = (url: string) =>
  url.startsWith(SCHEME) ? url.slice(SCHEME.length) : undefined
