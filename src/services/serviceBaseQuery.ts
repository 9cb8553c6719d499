import type { SerializedError } from '@reduxjs/toolkit'
import type { BaseQueryFn } from '@reduxjs/toolkit/query'

import { type Failure, toFailure } from '@/core/failure'
import type { SessionUser } from '@/core/records/user'

import { requestAsUser, requestPlatform, type Request } from './requests'

/** `status` is absent when there was no response; `data` is the message. */
export type QueryError = { status?: number; data: string }

export const toQueryFailure = (error: QueryError | SerializedError): Failure =>
  'data' in error ? { message: error.data, code: error.status } : toFailure(error)

// The root state's type is derived from the query APIs, so it cannot be referenced here.
const tokenIn = (state: unknown) =>
  (state as { session: { user: SessionUser } }).session.user.apiToken ?? ''

/** Sends a cached query to the society's app service (`lumoras`) or to the content platform. */
export const serviceBaseQuery =
  ({ lumoras }: { lumoras: boolean }): BaseQueryFn<Request, unknown, QueryError> =>
  async (request, { getState }) => {
    const send = lumoras ? requestAsUser(() => tokenIn(getState())) : requestPlatform
    try {
      return { data: await send(request) }
    } catch (error) {
      const { code, message } = toFailure(error)
      return { error: { status: code, data: message } }
    }
  }
