const SCHEME = 'file://'

/**
 * A track URL for a local file. It stays valid across launches, unlike the folder's absolute path.
 */
export const toLocalUrl = (path: string) => SCHEME + path

/** The file path in a local URL; undefined for a stream. */
export const toLocalPath = (url: string) =>
  url.startsWith(SCHEME) ? url.slice(SCHEME.length) : undefined
