import { config } from '@/config'
import { ResponseFormatTypes } from '@/core/appTypes'
import { camelizeKeys } from '@/core/utils/keyCase'
import { device } from '@/platform/device/device'

import { AssetIds, queryText, type Query } from './urls'
import { handleApiError } from './handleApiError'

export type ServiceOptions = {
  /** Below `baseUrl`, without a leading "/". */
  path?: string
  params?: Query
  /** The header `format` also decides whether the response is parsed as JSON or as text. */
  headers?: Record<string, string>
  body?: object
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** The content platform unless given; a full URL with `usePath` and `useParams` off. */
  baseUrl?: string
  useAgent?: boolean
  camelCase?: boolean
  suppressDialog?: boolean
  usePath?: boolean
  useParams?: boolean
}

/** How long to wait for a response to begin. Once it has begun, it may take as long as it needs. */
const RESPONSE_TIMEOUT = 30_000

function buildUrl(options: ServiceOptions) {
  const { baseUrl = config.platformUrl, path = '', usePath = true, useParams = true } = options
  const query = queryText({ asset_id: AssetIds.MAIN, ...options.params })
  return `${baseUrl}${usePath ? `/${path}` : ''}${useParams ? `?${query}` : ''}`
}

async function send(options: ServiceOptions) {
  const { method = 'GET', headers, body = {}, useAgent = true } = options
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), RESPONSE_TIMEOUT)
  try {
    const response = await fetch(buildUrl(options), {
      method,
      headers: { ...headers, ...(useAgent && { 'User-Agent': await device.getUserAgent() }) },
      body: method === 'GET' ? undefined : JSON.stringify(body),
      signal: abort.signal,
    }).finally(() => clearTimeout(timer))
    return { status: response.status, text: await response.text() }
  } catch {
    // The client's own error may contain the URL, and with it the key and the user's token.
    throw new Error('Network request failed')
  }
}

function parseBody(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    // Empty bodies and error pages are not JSON; the status tells which of the two it was.
    return {}
  }
}

/**
 * Sends one request to one of the two web services. Rejects with an `ApiError` for status 400 or
 * more, after showing its message, and with a plain error when there was no response.
 */
export async function service<Result>(options: ServiceOptions): Promise<Result> {
  const { headers, camelCase = true, suppressDialog = false } = options
  const { status, text } = await send(options)
  if (status >= 400) handleApiError(status, parseBody(text), suppressDialog)
  if (headers?.format === ResponseFormatTypes.TEXT) return text as Result
  const body = parseBody(text)
  return (camelCase ? camelizeKeys(body) : body) as Result
}
