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

const mayHaveKey = ({ origin, protocol, host }: URL, isFromLink: boolean) =>
  origin === new URL(config.platformUrl).origin ||
  (protocol === 'https:' && (!isFromLink || config.platformMediaHosts.includes(host)))

/**
 * For a media URL from the platform's responses, wherever it leads. One from a link gets the key only on the
 * platform's known hosts: anybody can make a link, and so collect the key.
 */
export function appendApiKeyAndVersion(url: string, { isFromLink = false } = {}) {
  const parsed = parseUrl(url)
  if (!parsed || !mayHaveKey(parsed, isFromLink)) return url

  const missing = Object.entries({ key: config.platformKey, v: '4' })
    .filter(([name, value]) => !parsed.searchParams.getAll(name).includes(value))
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
  if (missing.length === 0) return url

  // Appending, unlike searchParams.set, leaves the encoding of a signed query as it is.
  parsed.search = [parsed.search.slice(1), ...missing].filter(Boolean).join('&')
  return parsed.href
}
