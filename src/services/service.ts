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

async function send(options: ServiceOptions) {
  const { method = 'GET', headers, body = {}, useAgent = true } = options
  try {
    return await fetchText(options.url ?? buildUrl(options), {
      method,
      headers: { ...headers, ...(useAgent && { 'User-Agent': await device.getUserAgent() }) },
      body: method === 'GET' ? undefined : JSON.stringify(body),
    })
  } catch {
    // The client's own error may contain the URL, and with it the key and the user's token.
    throw new Error('Network request failed')
  }
}

/** Undefined for what is not JSON, such as a login page. */
function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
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
  const { status, text } = await send(options)
  if (status >= 300) {
    const error = parseJson(text)
    // A hotel's login page may come with any status, which then says nothing about the call.
    if (status < 400 || !isRecord(error)) throw new Error('Not a response of the service')
    const isQuiet = suppressDialog || (isRepeated && !isRejection({ code: status }))
    handleApiError(status, error, isQuiet)
  }
  const isLong = text.length > LONG_RESPONSE
  if (isLong) await yieldToFrames()
  const isText = headers?.format === ResponseFormatTypes.TEXT
  const body = isText ? text : text.trim() ? parseJson(text) : {}
  const named = camelCase ? camelizeKeys(body) : body
  if (isLong) await yieldToFrames()
  return parseResponse(schema, named) as Parsed<Name>
}
