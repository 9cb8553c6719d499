type QueryValue = string | number | boolean | null | undefined | readonly (string | number)[]
export type Query = Record<string, QueryValue>

/** The platform's main store of texts and audio, its video store, and both. */
export const AssetIds = { MAIN: 'hlx-prod', VIDEO: 'hlx-vid', ALL: 'hlx-prod,hlx-vid' } as const

function encodeSegment(value: string | number) {
  const segment = encodeURIComponent(value)
  // However they are encoded, "." and ".." would be read as relative path segments.
  return /^\.\.?$/.test(segment) ? `${segment}%20` : segment
}

/** A template tag that encodes each value as exactly one path segment. */
export const path = (parts: TemplateStringsArray, ...values: (string | number)[]) =>
  String.raw(parts, ...values.map(encodeSegment))

/** An unset value is sent as an empty string. */
export const queryText = (query: Query) =>
  Object.entries(query)
    .map(([key, value]) => `${key}=${encodeURIComponent(String(value ?? ''))}`)
    .join('&')
