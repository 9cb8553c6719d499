import type { UnknownAction } from '@reduxjs/toolkit'

import { action } from '@/core/actions'
import { checkTempId } from '@/core/temporaryIds'
import type { AppDispatch, AppThunk } from '@/core/thunkUtils'
import { isSameId } from '@/core/utils/isSameId'
import type { RootState } from '@/store/rootState'

import { stringifyWithoutToken } from './apiToken'
import type { QueuedAction, QueuedCalls, RecordId } from './queuedAction'
import { getCanReachAppService } from './selectors'

/** The id that the service knows a record by, if it has given one for this id. */
export const getStoredId = ({ queue }: RootState, id: RecordId) => queue.createdIds[id] ?? id

/** Whether a write, about the record with this id if it has one, goes through the queue. */
export function mustQueue(state: RootState, id?: RecordId) {
  if (!getCanReachAppService(state) || checkTempId(id)) return true
  if (id === undefined) return false
  // Sent immediately, the write would later be overwritten by an older one that is still queued.
  return state.queue.actions.some((record) => isSameId(record.filterValue, id))
}

/**
 * Runs a write as if there were no connection, for an app that may be gone before the response. The
 * queue stores the write and sends it at once; if that is cut short, again at the next launch.
 */
export const throughQueue =
  <Result>(write: AppThunk<Result>): AppThunk<Result> =>
  (dispatch, getState, api) => {
    function getOfflineState() {
      const state = getState()
      return { ...state, network: { ...state.network, isConnected: false } }
    }
    const run = ((step: UnknownAction | AppThunk<unknown>) =>
      typeof step === 'function' ? step(run, getOfflineState, api) : dispatch(step)) as AppDispatch
    return write(run, getOfflineState, api)
  }

export function addActionToQueue<Name extends keyof QueuedCalls>(
  record: QueuedAction<Name, QueuedCalls[Name], keyof QueuedCalls>,
) {
  // What is replayed is then the same, whether or not the app restarts in between.
  const stored = JSON.parse(stringifyWithoutToken(record)) as QueuedAction
  return action('ADD_ACTION_TO_QUEUE', { action: stored })
}

/** Replays the queued calls, if the device is online and no replay runs. */
export const executeQueue = (): AppThunk<Promise<void>> => async (dispatch) => {
  // The queue's middleware returns the replay's promise.
  await Promise.resolve(dispatch(action('EXECUTE_QUEUE')))
}
