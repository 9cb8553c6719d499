import { useMemo, useState } from 'react'

import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { appState } from '@/platform/appState/appState'
import { throughQueue } from '@/store/shared/queueActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { showUnreportedFailure } from '../failures/showUnreportedFailure'

type Removal = AppThunk<Promise<Outcome>>

interface CommonOptions {
  /** Called after each batch of deletions, whether or not they succeeded. */
  onSettled?: () => void
  /** "Undo" restores only the latest item and deletes the others, instead of restoring all. */
  undoesLastOnly?: boolean
}

/**
 * `remove` is called for each item, `removeTogether` once for all. By the time the thunk that they return
 * succeeds, the items must be gone from the list's data.
 */
type Options<Item> = CommonOptions &
  ({ remove: (item: Item) => Removal } | { removeTogether: (items: Item[]) => Removal })

/**
 * Hides items at once and deletes each of them once, when the snackbar times out or the screen or the
 * app is left. An item whose deletion fails shows again, and the user is told. Leave `hiddenIds` out of
 * the list and render `<Snackbar {...snackbar} labelText={…} />`.
 */
export function useDeleteWithUndo<Item extends { id: string | number }>(options: Options<Item>) {
  const { onSettled, undoesLastOnly = false } = options
  const dispatch = useAppDispatch()
  const [waiting, setWaiting] = useState<Item[]>([])
  const [sent, setSent] = useState<Item[]>([])
  const [visible, setIsVisible] = useState(false)
  const hiddenIds = useMemo(
    () => new Set<Item['id']>([...waiting, ...sent].map(({ id }) => id)),
    [waiting, sent],
  )

  function onDelete(item: Item) {
    setWaiting((items) => [...items.filter(({ id }) => id !== item.id), item])
    setIsVisible(true)
  }

  async function send(items: Item[], removal: Removal) {
    const isLeaving = appState.current() === 'background'
    const outcome = await dispatch(isLeaving ? throughQueue(removal) : removal)
    setSent((others) => others.filter((item) => !items.includes(item)))
    if (!outcome.ok) showUnreportedFailure(outcome.error)
  }

  /** Ends the time to undo: deletes `toDelete` and shows the other waiting items again. */
  async function commit(toDelete: Item[]) {
    setIsVisible(false)
    setWaiting((items) => items.filter((item) => !waiting.includes(item)))
    if (toDelete.length === 0) return
    setSent((items) => [...items, ...toDelete])
    if ('remove' in options) {
      await Promise.all(toDelete.map((item) => send([item], options.remove(item))))
    } else {
      await send(toDelete, options.removeTogether(toDelete))
    }
    onSettled?.()
  }

  const snackbar = {
    visible,
    setIsVisible,
    extraData: waiting.map(({ id }) => id),
    onButtonPress: () => commit(undoesLastOnly ? waiting.slice(0, -1) : []),
    onTimeoutCall: () => commit(waiting),
  }
  return { hiddenIds, onDelete, snackbar }
}
