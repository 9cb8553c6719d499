import { initialLoadState, type LoadState } from '@/core/loadState'
import { createReducer, processReducers } from '@/core/reducerUtils'
import { isRecord } from '@/core/utils/isRecord'
import { isSameId } from '@/core/utils/isSameId'

import { getTempId, isCreate, type QueuedAction, type RecordId } from './queuedAction'

export interface QueueState {
  actions: QueuedAction[]
  /** The ids that the service has given for others, which an open screen may still hold. */
  createdIds: Record<string, RecordId>
  /** `loading` while a replay runs. */
  state: LoadState
}

declare module '@/core/actions' {
  interface ActionPayloads {
    ADD_ACTION_TO_QUEUE: { action: QueuedAction }
    /** Forgets the waiting calls about one record or, with `name`, only those with this name. */
    DROP_QUEUED_ACTIONS: { filterValue: RecordId; name?: string }
    /** Requests a replay; handled by the queue's middleware. */
    EXECUTE_QUEUE: undefined
    EXECUTE_QUEUE_START: undefined
    /** The queue is empty: no record with a temporary id is needed any more. */
    EXECUTE_QUEUE_SUCCESS: undefined
    /** The replay has ended, and calls are still queued. */
    EXECUTE_QUEUE_FAILED: undefined
    QUEUED_ACTION_START: { index: number }
    /**
     * The call was accepted or permanently rejected: the record under `tempId` can leave its list.
     */
    QUEUED_ACTION_DONE: { tempId?: string; createdId?: RecordId }
    /** The call stays for the next replay. */
    QUEUED_ACTION_FAILED: undefined
  }
}

export const initialState: QueueState = { actions: [], createdIds: {}, state: initialLoadState }

function replaceId(record: QueuedAction, id: RecordId): QueuedAction {
  const [argument] = record.args
  return { ...record, filterValue: id, args: [isRecord(argument) ? { ...argument, id } : id] }
}

function foldInto(create: QueuedAction, { args: [update] }: QueuedAction) {
  const [argument] = create.args
  if (!isRecord(argument) || !isRecord(update)) return
  // The temporary id and the list's flags are not fields of the record that the service stores.
  const { id, state, ...fields } = update
  create.args = [{ ...argument, ...fields }]
}

const isOpenToChanges = ({ sending, mayBeStored }: QueuedAction) => !sending && !mayBeStored

function addRecord(queue: QueueState, given: QueuedAction) {
  const createdId = queue.createdIds[getTempId(given) ?? '']
  const record = createdId === undefined ? given : replaceId(given, createdId)
  const isRelated = (other: QueuedAction) => isSameId(other.filterValue, record.filterValue)
  const isNeedless = (other: QueuedAction) =>
    isRelated(other) && isOpenToChanges(other) && record.filterActions?.includes(other.action)

  if (queue.actions.some(isNeedless)) {
    queue.actions = queue.actions.filter((other) => !isNeedless(other))
    const isUnknownToService = getTempId(record) && !queue.actions.some(isRelated)
    if (isUnknownToService) return
  }

  // Merges only into the last related call, or a later update would overwrite the new values.
  const kind = [record.action, record.swapAction]
  const last = queue.actions.findLast((other) => isRelated(other) && kind.includes(other.action))
  if (last && last.action === record.swapAction && isOpenToChanges(last)) foldInto(last, record)
  else queue.actions.push(record)
}

export const queueReducer = processReducers(initialState, [
  createReducer<QueueState>({
    ADD_ACTION_TO_QUEUE: (queue, { action }) => addRecord(queue, action),
    DROP_QUEUED_ACTIONS(queue, { filterValue, name }) {
      queue.actions = queue.actions.filter(
        (call) =>
          call.sending ||
          !isSameId(call.filterValue, filterValue) ||
          (name !== undefined && call.action !== name),
      )
    },
    EXECUTE_QUEUE_START({ state }) {
      state.loading = true
    },
    EXECUTE_QUEUE_SUCCESS({ state }) {
      state.loading = false
    },
    EXECUTE_QUEUE_FAILED({ state }) {
      state.loading = false
    },
    QUEUED_ACTION_START({ actions }, { index }) {
      const record = actions[index]
      if (!record) return
      record.sending = true
      if (isCreate(record)) record.mayBeStored = true
    },
    QUEUED_ACTION_DONE(queue, { tempId, createdId }) {
      queue.actions = queue.actions.filter((record) => !record.sending)
      if (tempId === undefined || createdId === undefined) return
      queue.createdIds[tempId] = createdId
      queue.actions = queue.actions.map((record) =>
        record.filterValue === tempId ? replaceId(record, createdId) : record,
      )
    },
    QUEUED_ACTION_FAILED({ actions }) {
      for (const record of actions) delete record.sending
    },
    ANNOTATION_WRITE_END({ createdIds }, { id, createdId }) {
      if (createdId !== id) createdIds[id] = createdId
    },
  }),
])
