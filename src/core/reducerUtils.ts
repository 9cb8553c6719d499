import { createNextState, type Reducer } from '@reduxjs/toolkit'

import type { ActionPayloads, ActionType } from './actions'
import { log } from './utils/log'

/** Handlers mutate `state`. Only actions whose payload matches `Target` may be listed. */
export type Handlers<State, Target = unknown> = {
  [Type in ActionType as ActionPayloads[Type] extends Target ? Type : never]?: (
    state: State,
    payload: ActionPayloads[Type],
  ) => void
}

export type ReducerTable<State> = {
  types: ReadonlySet<string>
  handle(state: State, type: string, payload: unknown): void
}

/**
 * One table of a slice's handlers. With `accessState` they work on the part of the slice that it
 * finds for the payload, and are skipped when it finds nothing.
 */
export function createReducer<State>(handlers: Handlers<State>): ReducerTable<State>
export function createReducer<State, Part, Target>(
  handlers: NoInfer<Handlers<Part, Target>>,
  accessState: (state: State, payload: Target) => Part | null | undefined,
): ReducerTable<State>
export function createReducer(
  handlers: object,
  accessState: (state: unknown, payload: unknown) => unknown = (state) => state,
): ReducerTable<unknown> {
  const byType = handlers as Record<string, (part: unknown, payload: unknown) => void>
  return {
    types: new Set(Object.keys(handlers)),
    handle(state, type, payload) {
      const part = accessState(state, payload)
      if (part) byType[type]?.(part, payload)
    },
  }
}

export const findReducer = <State>(tables: ReducerTable<State>[], type: string) =>
  tables.filter((table) => table.types.has(type))

/** Makes a slice's reducer from its tables, which handle an action in their order. */
export function processReducers<State extends object>(
  initialState: State | (() => State),
  tables: NoInfer<ReducerTable<State>>[],
): Reducer<State> {
  const start = () => (typeof initialState === 'function' ? initialState() : initialState)

  return (state = start(), { type, payload }) => {
    const handling = findReducer(tables, type)
    if (handling.length === 0) return state

    return createNextState(state, (draft) => {
      try {
        for (const table of handling) table.handle(draft as State, type, payload)
      } catch (error) {
        // One slice's fault must not keep the action from the other slices.
        log('Reducer Failure', type, error)
      }
    })
  }
}
