import type { RootState } from '@/store/rootState'

/**
 * Makes the check whether this device has deleted a record before or during a request, whose response
 * may still contain it. `before` and `after` are the states when the request started and ended.
 */
export const makeWasDeleted =
  (
    getRecord: (state: RootState, id: string) => object | undefined,
    /** The record's `filterValue` in the offline queue. */
    getQueueKey: (id: string) => string,
  ) =>
  (id: string, before: RootState, after: RootState) => {
    const isQueued = ({ queue }: RootState) =>
      queue.actions.some(
        ({ action, filterValue }) => action.startsWith('delete') && filterValue === getQueueKey(id),
      )
    const hasLeft = getRecord(before, id) !== undefined && !getRecord(after, id)
    return hasLeft || isQueued(before) || isQueued(after)
  }
