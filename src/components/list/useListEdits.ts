import { useRef } from 'react'

import type { AppThunk, Outcome } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'
import { mustQueue } from '@/store/shared/queueActions'

import { useDeleteWithUndo } from './useDeleteWithUndo'

interface Options {
  /** The stored order of the rows; undefined once the list itself is deleted. */
  getIds: (state: RootState) => string[] | undefined
  /** Saves the rows that stay in this order, and deletes the others. */
  save: (ids: string[], deletedIds?: string[]) => AppThunk<Promise<Outcome>>
}

/** Puts the shown rows into their new order. The hidden ones stay behind the row that they followed. */
export function reorder(ids: string[], shown: string[]) {
  const order = [...shown]
  const isShown = new Set(shown)
  ids.forEach((id, index) => {
    const before = ids[index - 1]
    if (!isShown.has(id)) order.splice(before === undefined ? 0 : order.indexOf(before) + 1, 0, id)
  })
  return order
}

/**
 * Moves the rows of a list, and deletes them with "Undo". The service takes only whole lists, and deletes
 * what a list lacks. So the changes are sent one after the other, each based on the result of the last.
 */
export function useListEdits({ getIds, save }: Options) {
  const running = useRef<Promise<unknown>>(undefined)

  const afterLastEdit =
    (send: AppThunk<Promise<Outcome>>): AppThunk<Promise<Outcome>> =>
    (dispatch, getState) => {
      // The offline queue has to store a deletion before the app ends, and keeps its own order.
      if (mustQueue(getState())) return dispatch(send)
      async function run() {
        // No `await` unless it is needed: the dropped row would jump back for a moment.
        if (running.current) await running.current
        return dispatch(send)
      }
      const outcome = run()
      running.current = outcome
      void outcome.then(() => {
        if (running.current === outcome) running.current = undefined
      })
      return outcome
    }

  const change = (edit: (ids: string[]) => string[], deletedIds?: string[]) =>
    afterLastEdit(async (dispatch, getState) => {
      const ids = getIds(getState())
      return ids ? dispatch(save(edit(ids), deletedIds)) : { ok: true, result: undefined }
    })

  const deleting = useDeleteWithUndo<{ id: string }>({
    removeTogether(rows) {
      const deletedIds = rows.map(({ id }) => id)
      return change((ids) => ids.filter((id) => !deletedIds.includes(id)), deletedIds)
    },
    undoesLastOnly: true,
  })

  return {
    ...deleting,
    /** Saves the new order of the shown rows. The others wait to be deleted, or restored by "Undo". */
    move: (shown: string[]) => change((ids) => reorder(ids, shown)),
    /** For adding a row: a change that fails restores the rows that it found, which would lack the new one. */
    afterLastEdit,
  }
}
