import { isAction, type Middleware, type MiddlewareAPI } from '@reduxjs/toolkit'

import { action, type ActionType } from '@/core/actions'
import { isRejection, isTokenRefused, toFailure } from '@/core/failure'
import type { AppDispatch, Outcome } from '@/core/thunkUtils'
import { isRecord } from '@/core/utils/isRecord'
import type { Api } from '@/services/api'
import type { RootState } from '@/store/rootState'

import { getTempId, isCreate, type QueuedAction, type ThunkLoaders } from './queuedAction'
import { initialState as emptyQueue } from './queueSlice'
import { getCanReachAppService, getUser, getIsActiveTab } from './selectors'

interface Context {
  store: MiddlewareAPI<AppDispatch, RootState>
  loaders: ThunkLoaders
  api: Api
}

/** How long the queue waits before it sends a call again that has failed for the moment. */
const RETRY_DELAY = 60_000

const EXECUTE: ActionType = 'EXECUTE_QUEUE'
const TRIGGERS: readonly ActionType[] = ['ADD_ACTION_TO_QUEUE', 'LOGIN_SUCCESS', 'SET_ACTIVE_TAB']

// Without the token, which the secure store can fail to return, every call would be rejected
// permanently.
const canReplay = (state: RootState) =>
  getIsActiveTab(state) &&
  !state.network.isActiveTabLent &&
  getCanReachAppService(state) &&
  Boolean(getUser(state).apiToken)

function getCreatedId(outcome: Outcome) {
  const id = outcome.ok && isRecord(outcome.result) ? outcome.result.id : undefined
  return typeof id === 'number' || typeof id === 'string' ? id : undefined
}

async function send(
  record: QueuedAction,
  mayBeStored: boolean,
  { store, loaders, api }: Context,
): Promise<Outcome> {
  // The service rejected the create that this call follows, so there is nothing to change.
  if (getTempId(record) && !isCreate(record)) return { ok: true, result: undefined }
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
    const [argument] = record.args
    // Its response was lost, so a create looks for the record first.
    const params = mayBeStored && isRecord(argument) ? { ...argument, mayBeStored } : argument
    return await thunk(params as never)(store.dispatch, getState, api)
  } catch (error) {
    return { ok: false, error: toFailure(error) }
  }
}

/** Resolves to whether a call stays that the service may accept later. */
async function replay(context: Context) {
  const { dispatch, getState } = context.store
  const getRecords = () => getState().queue.actions
  if (!canReplay(getState()) || getRecords().length === 0) return false

  dispatch(action('EXECUTE_QUEUE_START'))
  // A call that stays queued blocks later calls for the same record, but no others.
  const heldBack = new Set<string>()
  let isDueLater = false
  // One call can be refused like this although the token is valid. After a second one in a row, every
  // other would be too, until the user signs in again.
  let tokenRefusals = 0
  while (tokenRefusals < 2 && canReplay(getState())) {
    const index = getRecords().findIndex(({ filterValue }) => !heldBack.has(String(filterValue)))
    if (index === -1) break
    const mayBeStored = Boolean(getRecords()[index]?.mayBeStored)
    dispatch(action('QUEUED_ACTION_START', { index }))
    const record = getRecords()[index]
    if (!record) break

    const outcome = await send(record, mayBeStored, context)
    // Signing out has emptied the queue and so ended this replay.
    if (!getRecords().includes(record)) return false

    if (outcome.ok || isRejection(outcome.error)) {
      tokenRefusals = 0
      const tempId = getTempId(record)
      dispatch(action('QUEUED_ACTION_DONE', { tempId, createdId: getCreatedId(outcome) }))
    } else {
      heldBack.add(String(record.filterValue))
      dispatch(action('QUEUED_ACTION_FAILED'))
      if (isTokenRefused(outcome.error)) tokenRefusals += 1
      else isDueLater = true
    }
  }
  const isEmpty = getRecords().length === 0
  dispatch(action(isEmpty ? 'EXECUTE_QUEUE_SUCCESS' : 'EXECUTE_QUEUE_FAILED'))
  return isDueLater && tokenRefusals < 2
}

/**
 * Replays the offline queue on request, when a call joins it and when its user signs in again. What
 * then stays, although the device is online, is tried again after a minute.
 */
export const createQueueMiddleware =
  (loaders: ThunkLoaders, api: Api) =>
  (store: Context['store']): ReturnType<Middleware> => {
    let replaying: Promise<void> | undefined
    let isRequested = false
    let timer: ReturnType<typeof setTimeout> | undefined

    async function replayWhileRequested() {
      clearTimeout(timer)
      let isDueLater = false
      while (isRequested) {
        isRequested = false
        isDueLater = await replay({ store, loaders, api })
      }
      replaying = undefined
      if (isDueLater) timer = setTimeout(() => void run(), RETRY_DELAY)
    }
    function run() {
      // The connection may have been gone, and be back, since the current replay began.
      isRequested = true
      replaying ??= replayWhileRequested()
      return replaying
    }
    return (next) => (dispatched) => {
      const type = isAction(dispatched) && dispatched.type
      if (type === EXECUTE) return run()
      const result = next(dispatched)
      if (TRIGGERS.some((trigger) => trigger === type) && canReplay(store.getState())) void run()
      return result
    }
  }
