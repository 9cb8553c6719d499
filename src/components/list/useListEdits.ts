import { useRef } from 'react'

import type { AppThunk, Outcome } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'

import { useDeleteWithUndo } from './useDeleteWithUndo'

interface Options {
  /** The stored order; undefined once the list is gone. */
  getIds: (state: RootState) => string[] | undefined
  /** Saves these rows in this order, and deletes the others. */
  keep: (ids: string[]) => AppThunk<Promise<Outcome>>
}

/** Adds what the list does not show, each behind what it followed. */
export function addHidden(shown: string[], all: string[]) {
  const order = [...shown]
  const known = new Set(shown)
  all.forEach((id, index) => {
    const before = all[index - 1]
    if (!known.has(id)) order.splice(before === undefined ? 0 : order.indexOf(before) + 1, 0, id)
  })
  return order
}

/**
 * Deletes rows with "Undo", and moves them, in a list that the service takes as a whole. Each change waits
 * for the one before it, and begins with what that has stored.
 */
export function useListEdits({ getIds, keep }: Options) {
  const running = useRef<Promise<unknown>>(undefined)

  const inTurn =
    (send: AppThunk<Promise<Outcome>>): AppThunk<Promise<Outcome>> =>
    (dispatch) => {
      async function run() {
        // Without another change it starts at once: a dropped row must not jump back for a moment.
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

  const change = (edit: (ids: string[]) => string[]) =>
    inTurn(async (dispatch, getState) => {
      const ids = getIds(getState())
      return ids ? dispatch(keep(edit(ids))) : { ok: true, result: undefined }
    })

  const deleting = useDeleteWithUndo<{ id: string }>({
    removeTogether(rows) {
      const deleted = new Set(rows.map(({ id }) => id))
      return change((ids) => ids.filter((id) => !deleted.has(id)))
    },
    undoesLastOnly: true,
  })

  return {
    ...deleting,
    /** Takes the new order of the rows that are shown. What waits to be deleted stays until then. */
    move: (shown: string[]) => change((ids) => addHidden(shown, ids)),
    /** For adding a row: an order that is sent meanwhile would lack it, and so delete it. */
    inTurn,
  }
}
