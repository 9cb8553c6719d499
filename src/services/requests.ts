import { config } from '@/config'
import { ResponseFormatTypes } from '@/core/appTypes'
import type { PageMeta } from '@/core/loadState'
import { SIGNED_OUT, toFailure } from '@/core/failure'
import { snakeKeys } from '@/core/utils/keyCase'

import type { Query } from './urls'
import type { SchemaName } from './schemas'
import { service, type ServiceOptions } from './service'
import { reportRefusedToken } from './sessionEnd'

/** The platform's lists and the annotation lists. */
export type ApiListResponse<Item> = { data: Item[]; meta: { pagination: PageMeta } }

/** The signed-in user's token at this moment; empty for a guest. */
export type GetApiToken = () => string

/** `params` and `body` are written in the app's camel case and sent in snake case. */
export type Request<Name extends SchemaName = SchemaName> = Omit<
  ServiceOptions<Name>,
  'url' | 'baseUrl' | 'headers'
> & { path: string }

export const PROJECT_ID = '1'

export const defaultHeaders = (forAppService = false) => ({
  'Content-Type': 'application/json',
  key: forAppService ? config.appServiceKey : config.platformKey,
  v: '4',
  format: ResponseFormatTypes.JSON,
})

const inWireNames = <Name extends SchemaName>({
  params = {},
  body = {},
  ...request
}: Request<Name>) => ({
  ...request,
  params: snakeKeys(params) as Query,
  body: snakeKeys(body),
})

export const requestPlatform = <Name extends SchemaName = 'unread'>(request: Request<Name>) =>
  service<Name>({ ...inWireNames(request), headers: defaultHeaders() })

export const requestAppService = <Name extends SchemaName = 'unread'>(request: Request<Name>) =>
  service<Name>({
    ...inWireNames(request),
    baseUrl: config.appServiceUrl,
    headers: defaultHeaders(true),
  })

/** Fetches a chapter's markup from its full URL, to which no key is sent. */
export const requestMarkup = (url: string) =>
  service({
    schema: 'markup',
    url,
    headers: { 'Content-Type': 'text/html', format: ResponseFormatTypes.TEXT },
  })

/** Fetches a stream's HLS playlist from its full URL, which contains the key. */
export const requestStream = (url: string) =>
  service({
    schema: 'stream',
    url,
    headers: { format: ResponseFormatTypes.TEXT },
  })

/**
 * Does work that belongs to the present session. Rejects if somebody has signed in or out by the time
 * it ends: one user's response or failure must not be stored for the next, nor shown to them.
 */
export async function inSession<Result>(
  getApiToken: GetApiToken,
  work: (apiToken: string) => Promise<Result>,
) {
  const apiToken = getApiToken()
  const [outcome] = await Promise.allSettled([work(apiToken)])
  if (apiToken !== getApiToken()) throw new Error(SIGNED_OUT)
  if (outcome.status === 'rejected') throw outcome.reason
  return outcome.value
}

/** Sends a request with the user's token. If the service refuses that, a dialog leads to the sign-in. */
export const sendWithToken = <Result>(
  getApiToken: GetApiToken,
  send: (apiToken: string) => Promise<Result>,
) =>
  inSession(getApiToken, send).catch((error: unknown) => {
    if (getApiToken()) reportRefusedToken(toFailure(error))
    throw error
  })

/** What the calls of an `api` have in common. */
export type ApiOptions = Pick<ServiceOptions, 'isRepeated'>

/**
 * Calls the app service with the token as the last query parameter, or the first with `tokenFirst`.
 */
export const requestAsUser =
  (
    getApiToken: GetApiToken,
    { tokenFirst = false, ...options }: ApiOptions & { tokenFirst?: boolean } = {},
  ) =>
  <Name extends SchemaName = 'unread'>({ params, ...request }: Request<Name>) =>
    sendWithToken(getApiToken, (apiToken) =>
      requestAppService<Name>({
        ...request,
        ...options,
        params: tokenFirst ? { apiToken, ...params } : { ...params, apiToken },
      }),
    )
