import { useMemo, useState } from 'react'

import type { AppThunk, Outcome } from '@/core/thunkUtils'
import { delay } from '@/core/utils/delay'
import { appState } from '@/platform/appState/appState'
import { throughQueue } from '@/store/shared/queueActions'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { showUnreportedFailure } from '../failures/showUnreportedFailure'

type Removal = AppThunk<Promise<Outcome>>

/** A browser reports within this time, in ms, that its page is being closed. */
const CLOSING_TIME = 500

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
 * Sends a deletion. If the user leaves the app meanwhile, the app may end before the response arrives, so the
 * offline queue gets the deletion too. The service may then receive it twice, which deletes nothing more.
 */
const sendOrQueue =
  (removal: Removal): Removal =>
  async (dispatch, getState) => {
    if (appState.current() === 'background') return dispatch(throughQueue(removal))
    const userId = getUserId(getState())
    let queued: ReturnType<typeof removal> | undefined
    const unsubscribe = appState.subscribe((status) => {
      const isLeft = status === 'background' && getUserId(getState()) === userId
      if (isLeft) queued ??= dispatch(throughQueue(removal))
    })
    const outcome = await dispatch(removal)
    // A browser cuts off the requests of a closing page before it reports that the page is left.
    if (!outcome.ok && outcome.error.code === undefined) await delay(CLOSING_TIME)
    unsubscribe()
    return queued ?? outcome
  }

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
    const outcome = await dispatch(sendOrQueue(removal))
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
