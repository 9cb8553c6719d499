import { isAction, type Middleware, type MiddlewareAPI } from '@reduxjs/toolkit'

import { action, type ActionType } from '@/core/actions'
import { isRejection, toFailure } from '@/core/failure'
import type { AppDispatch, Outcome } from '@/core/thunkUtils'
import { isRecord } from '@/core/utils/isRecord'
import type { RootState } from '@/store/rootState'

import { getTempId, isFollowUp, type QueuedAction, type ThunkLoaders } from './queuedAction'
import { initialState as emptyQueue } from './queueSlice'
import { getCanReachAppService, getUser, getWorksQueues } from './selectors'

type Store = MiddlewareAPI<AppDispatch, RootState>

const EXECUTE: ActionType = 'EXECUTE_QUEUE'
const TRIGGERS: readonly ActionType[] = ['ADD_ACTION_TO_QUEUE', 'LOGIN_SUCCESS', 'SET_STANDBY']

// Without the token, which the secure store can fail to return, every call would be rejected
// permanently.
const canReplay = (state: RootState) =>
  getWorksQueues(state) && getCanReachAppService(state) && Boolean(getUser(state).apiToken)

function getCreatedId(outcome: Outcome) {
  const id = outcome.ok && isRecord(outcome.result) ? outcome.result.id : undefined
  return typeof id === 'number' || typeof id === 'string' ? id : undefined
}

async function send(record: QueuedAction, store: Store, loaders: ThunkLoaders): Promise<Outcome> {
  // The service rejected the create that this call follows, so there is nothing to change.
  if (getTempId(record) && isFollowUp(record)) return { ok: true, result: undefined }
  try {
    const thunk = await loaders[record.action]?.()
    if (!thunk) throw new Error(`No queued call is named ${record.action}`)
    // While its code loaded, the user may have signed out or the connection may have gone.
    const state = store.getState()
    if (!canReplay(state) || !state.queue.actions.includes(record)) {
      throw new Error('The replay was interrupted')
    }
    // If the thunk saw the queue, it would enqueue itself behind its own entry.
    const getState = () => ({ ...store.getState(), queue: emptyQueue })
    const call = thunk(record.args[0] as never)
    return await store.dispatch((dispatch, _getState, api) => call(dispatch, getState, api))
  } catch (error) {
    return { ok: false, error: toFailure(error) }
  }
}

async function replay(store: Store, loaders: ThunkLoaders) {
  const { dispatch, getState } = store
  const getRecords = () => getState().queue.actions
  if (!canReplay(getState()) || getRecords().length === 0) return

  dispatch(action('EXECUTE_QUEUE_START'))
  // A call that stays queued blocks later calls for the same record, but no others.
  const heldBack = new Set<string>()
  while (canReplay(getState())) {
    const index = getRecords().findIndex(({ filterValue }) => !heldBack.has(String(filterValue)))
    if (index === -1) break
    dispatch(action('QUEUED_ACTION_START', { index }))
    const record = getRecords()[index]
    if (!record) break

    const outcome = await send(record, store, loaders)
    // Signing out has emptied the queue and so ended this replay.
    if (!getRecords().includes(record)) return

    if (outcome.ok || isRejection(outcome.error)) {
      const tempId = getTempId(record)
      dispatch(action('QUEUED_ACTION_DONE', { tempId, createdId: getCreatedId(outcome) }))
    } else {
      heldBack.add(String(record.filterValue))
      dispatch(action('QUEUED_ACTION_FAILED'))
    }
  }
  dispatch(action(getRecords().length === 0 ? 'EXECUTE_QUEUE_SUCCESS' : 'EXECUTE_QUEUE_FAILED'))
}

/**
 * Replays the offline queue on request, when a call joins it and when its user signs in again. A
 * replay waits for `whenRestored`, since the stored calls are older and must go first.
 */
export const createQueueMiddleware =
  (loaders: ThunkLoaders, whenRestored?: () => Promise<void>) =>
  (store: Store): ReturnType<Middleware> => {
    let lastReplay = Promise.resolve()
    async function run() {
      await whenRestored?.()
      // One that is under way also sends what has joined the queue since it began.
      if (!store.getState().queue.state.loading) lastReplay = replay(store, loaders)
      await lastReplay
    }
    return (next) => (dispatched) => {
      const type = isAction(dispatched) && dispatched.type
      if (type === EXECUTE) return run()
      const result = next(dispatched)
      if (TRIGGERS.some((trigger) => trigger === type) && canReplay(store.getState())) void run()
      return result
    }
  }
