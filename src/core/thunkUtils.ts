import type { ThunkAction, ThunkDispatch, UnknownAction } from '@reduxjs/toolkit'

import type { Api } from '@/services/api'
import type { RootState } from '@/store/rootState'

import { toFailure, type Failure } from './failure'
import { log } from './utils/log'

export type AppDispatch = ThunkDispatch<RootState, Api, UnknownAction>
export type AppThunk<Result = void> = ThunkAction<Result, RootState, Api, UnknownAction>
export type ThunkContext = { dispatch: AppDispatch; getState: () => RootState; api: Api }

/** How an operation ended. Its failure is already in the store, so callers may ignore this. */
export type Outcome<Result = unknown> = { ok: true; result: Result } | { ok: false; error: Failure }

/** Write `onStart` first, with the type of its params: the rest is inferred from it. */
export type ThunkConfig<Params, Result> = {
  onStart: (params: Params, context: ThunkContext) => Result | Promise<Result>
  actions: [
    start: (params: Params) => UnknownAction,
    success: (result: Result, params: Params) => UnknownAction,
    failed: (error: Failure, params: Params) => UnknownAction,
  ]
  onSuccess?: (params: Params, result: Result, context: ThunkContext) => unknown
  onFail?: (params: Params, error: Failure, context: ThunkContext) => unknown
}

type ConfigBuilder<Params, Result> = (
  params: Params,
  context: ThunkContext,
) => ThunkConfig<Params, Result> | Promise<ThunkConfig<Params, Result>>

export type ThunkCreator<Params, Result> = (params: Params) => AppThunk<Promise<Outcome<Result>>>

/** Creates a thunk that dispatches a start action, then a success or failure action. */
export function createThunk<Params = void, Result = void>(
  configuration: ThunkConfig<Params, Result> | ConfigBuilder<Params, Result>,
): ThunkCreator<Params, Result> {
  return (params) => async (dispatch, getState, api) => {
    const context = { dispatch, getState, api }
    const built =
      typeof configuration === 'function' ? configuration(params, context) : configuration
    // Awaited only when necessary, so that the start action precedes the caller's next dispatch.
    const { actions, onStart, onSuccess, onFail } = 'then' in built ? await built : built
    const [start, success, failed] = actions

    try {
      dispatch(start(params))
      const result = await onStart(params, context)
      dispatch(success(result, params))
      await onSuccess?.(params, result, context)
      return { ok: true, result }
    } catch (thrown) {
      log('Thunk Failure', thrown)
      const error = toFailure(thrown)
      dispatch(failed(error, params))
      await onFail?.(params, error, context)
      return { ok: false, error }
    }
  }
}
