import type { SerializedError } from '@reduxjs/toolkit'
import type { BaseQueryFn } from '@reduxjs/toolkit/query'

import { type Failure, toFailure } from '@/core/failure'

import { requestPlatform, type Request } from './requests'

/** `status` is absent when there was no response; `data` is the message. */
export type QueryError = { status?: number; data: string }

export const toQueryFailure = (error: QueryError | SerializedError): Failure =>
  'data' in error ? { message: error.data, code: error.status } : toFailure(error)

/** A response in the form that a cached query takes; its promise never rejects. */
export const toQueryResult = <Data>(response: Promise<Data>) =>
  response.then(
    (data) => ({ data }),
    (thrown: unknown): { error: QueryError } => {
      const { code, message } = toFailure(thrown)
      return { error: { status: code, data: message } }
    },
  )

/** Sends a cached query to the content platform. */
export const serviceBaseQuery: BaseQueryFn<Request, unknown, QueryError> = (request) =>
  toQueryResult(requestPlatform(request))
