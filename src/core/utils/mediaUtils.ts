import { config } from '@/config'

/** Whether any of the URLs is played as an HLS stream. */
export const checkHls = (...urls: (string | null | undefined)[]) =>
  urls.some((url) => /m3u8|hls/.test(url ?? ''))

export const checkFilesetStream = (fileset?: { setTypeCode?: string; type?: string }) =>
  [fileset?.setTypeCode, fileset?.type].some((type) => type?.includes('stream'))

/** The chapter's audio of the preferred kind, else of the other kind, if either has a URL. */
export function getAudioPath<Audio extends { path?: string | null }>(
  dramatised: Audio | undefined,
  plain: Audio | undefined,
  preferDramatised = false,
): Audio | undefined {
  const candidates = preferDramatised ? [dramatised, plain] : [plain, dramatised]
  return candidates.find((audio) => audio?.path)
}

function parseUrl(url: string) {
  try {
    return new URL(url)
  } catch {
    // A relative path or an empty string has no host.
    return undefined
  }
}

const isOnPlatform = ({ origin, protocol, host }: URL) =>
  origin === new URL(config.platformUrl).origin ||
  (protocol === 'https:' && config.platformMediaHosts.includes(host))

/** URLs come from responses and shared links, so the key is added only for the platform's hosts. */
export function appendApiKeyAndVersion(url = '') {
  const parsed = parseUrl(url)
  if (!parsed || !isOnPlatform(parsed)) return url

  const missing = Object.entries({ key: config.platformKey, v: '4' })
    .filter(([name, value]) => !parsed.searchParams.getAll(name).includes(value))
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
  if (missing.length === 0) return url

  // Appending, unlike searchParams.set, leaves the encoding of a signed query as it is.
  parsed.search = [parsed.search.slice(1), ...missing].filter(Boolean).join('&')
  return parsed.href
}
