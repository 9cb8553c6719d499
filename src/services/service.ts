import { config } from '@/config'
import { ResponseFormatTypes } from '@/core/appTypes'
import { isRejection } from '@/core/failure'
import { isRecord } from '@/core/utils/isRecord'
import { camelizeKeys } from '@/core/utils/keyCase'
import { device } from '@/platform/device/device'
import { fetchText } from '@/platform/http/fetchText'
import { yieldToFrames } from '@/platform/http/yieldToFrames'

import { AssetIds, queryText, type Query } from './urls'
import { handleApiError } from './handleApiError'
import type { Parsed, SchemaName } from './schemas'

export type ServiceOptions<Name extends SchemaName = SchemaName> = {
  /** What the response must be. Only a write whose response is not read goes without. */
  schema?: Name
  /** Below `baseUrl`, without a leading "/". */
  path?: string
  params?: Query
  /** The header `format` also decides whether the response is parsed as JSON or as text. */
  headers?: Record<string, string>
  body?: object
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** The content platform unless given. */
  baseUrl?: string
  /** A full URL, used as it is in place of `baseUrl`, `path` and `params`. */
  url?: string
  useAgent?: boolean
  camelCase?: boolean
  /** True for a GET unless given: the screen that needs the data shows the failure itself. */
  suppressDialog?: boolean
  /** Sent again until the service accepts or rejects it, so that only a rejection is shown. */
  isRepeated?: boolean
}

/** Parsing a response this long takes most of a frame, and a download brings a dozen at once. */
const LONG_RESPONSE = 100_000

const buildUrl = ({ baseUrl = config.platformUrl, path = '', params }: ServiceOptions) =>
  `${baseUrl}/${path}?${queryText({ asset_id: AssetIds.MAIN, ...params })}`

async function send(url: string, options: ServiceOptions) {
  const { method = 'GET', headers, body = {}, useAgent = true } = options
  try {
    const agent = useAgent ? await device.getUserAgent() : undefined
    return await fetchText(url, {
      method,
      headers: { ...headers, ...(agent !== undefined && { 'User-Agent': agent }) },
      body: method === 'GET' ? undefined : JSON.stringify(body),
    })
  } catch {
    // The client's own error may contain the URL, and with it the key and the user's token.
    throw new Error('Network request failed')
  }
}

/** Undefined for what is not JSON. */
function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

const isHtmlPage = (text: string) => /^\s*</.test(text)

/** What the service reports with an error status; undefined if somebody else may have responded. */
function readError(url: string, status: number, text: string, options: ServiceOptions) {
  const error = parseJson(text)
  if (isRecord(error)) return error
  // A hotel's login page may have any status, but cannot come over HTTPS. A firewall's page has 403, and so has a
  // storage's for a URL that has expired. Neither says anything about the request.
  if (isHtmlPage(text) && (status === 403 || !url.startsWith('https:'))) return undefined
  // A company's filter or a load balancer can respond over HTTPS. The offline queue drops what is refused, so
  // there it must be certain who refuses. Only the deletion of a missing record has nothing to lose.
  const isGone = options.method === 'DELETE' && status === 404
  const isDropped = options.isRepeated && isRejection({ code: status }) && !isGone
  return isDropped ? undefined : {}
}

/**
 * Sends one request to one of the two web services. If the service reports an error, this rejects with an
 * `ApiError`, after showing the message of a failed write. Without a usable response it rejects with a
 * plain error.
 */
export async function service<Name extends SchemaName = 'unread'>(options: ServiceOptions<Name>) {
  const { schema = 'unread', headers, camelCase = true, isRepeated } = options
  const { method = 'GET', suppressDialog = method === 'GET' } = options
  // Loaded first: a write must not fail for want of its schema after the service has stored it.
  const { parseResponse } = await import('./schemas')
  const url = options.url ?? buildUrl(options)
  const { status, text } = await send(url, options)
  if (status >= 300) {
    const error = status >= 400 ? readError(url, status, text, options) : undefined
    if (!error) throw new Error('Not a response of the service')
    const isQuiet = suppressDialog || (isRepeated && !isRejection({ code: status }))
    handleApiError(status, error, isQuiet)
  }
  const isLong = text.length > LONG_RESPONSE
  if (isLong) await yieldToFrames()
  const isText = headers?.format === ResponseFormatTypes.TEXT
  // If nobody reads the body, it need not be JSON. But a login page or a filter's may have status 200, too.
  const needsNoJson = !text.trim() || (schema === 'unread' && !isHtmlPage(text))
  const body = isText ? text : (parseJson(text) ?? (needsNoJson ? {} : undefined))
  const named = camelCase ? camelizeKeys(body) : body
  if (isLong) await yieldToFrames()
  return parseResponse(schema, named) as Parsed<Name>
}
