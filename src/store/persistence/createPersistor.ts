import { isAction, type Middleware, type UnknownAction } from '@reduxjs/toolkit'

import { action, type ActionType } from '@/core/actions'
import { log } from '@/core/utils/log'
import { appState } from '@/platform/appState/appState'
import type { AppStore } from '@/store/shared/storeHooks'

import { rootReducer } from '../rootReducer'
import type { RootState } from '../rootState'
import { biblesTree } from './biblesTree'
import { rootTree } from './rootTree'
import { isSameSession, keepTabState } from './tabState'
import { createTreeStorage } from './treeStorage'

/** Changes are batched for this long, so that a burst of them costs one write. */
const SAVE_DELAY = 1000

/** Saved at once: a crash right after them would lose a write, or have it sent a second time. */
const URGENT: readonly ActionType[] = [
  'ADD_ACTION_TO_QUEUE',
  'DROP_QUEUED_ACTIONS',
  'QUEUED_ACTION_START',
  'QUEUED_ACTION_DONE',
]

/**
 * Loads whose records another tab may change. What an inactive tab has loaded is out of date once it becomes active,
 * so it is left out then, and the screens load it again.
 */
const LOADED = ['PLAN', 'PLANS', 'PLAN_DAY', 'PLAYLIST', 'PLAYLISTS', 'VALIDATE_TOKEN']

const isLoad = (type: string) => LOADED.includes(type.replace(/_(START|SUCCESS)$/, ''))

/** Persists the two trees. Its `middleware` must be installed in the store passed to `restore`. */
export function createPersistor() {
  /** One for each tree. Empty until both trees are read, and while another tab is active. */
  let savers: (() => Promise<void>)[] = []
  /** The state when saving last stopped, and the actions since then. */
  let paused: { state: RootState; actions: UnknownAction[]; resume?: () => void } | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let timerDue = 0
  /** A call has joined the queue, and its thunk has still to change the list that shows the record. */
  let isListDue = false

  async function flush() {
    clearTimeout(timer)
    timer = undefined
    await Promise.all(savers.map((save) => save()))
  }

  function saveSoon() {
    if (!timer) {
      timerDue = Date.now() + SAVE_DELAY
      timer = setTimeout(() => void flush(), SAVE_DELAY)
    } else if (Date.now() > timerDue + SAVE_DELAY) {
      // Android runs no timers in the background, where downloads continue.
      void flush()
    }
  }

  const middleware: Middleware<object, RootState> = (store) => (next) => (dispatched) => {
    if (!isAction(dispatched)) return next(dispatched)
    const { network, player, plans } = store.getState()
    if (network.isActiveTab || !isLoad(dispatched.type)) paused?.actions.push(dispatched)
    const result = next(dispatched)
    const completesCall = isListDue && dispatched.type.endsWith('_SUCCESS')
    if (completesCall) isListDue = false
    if (dispatched.type === 'ADD_ACTION_TO_QUEUE') {
      isListDue = true
      // A plan may play on in this tab although nobody uses it any more.
      paused?.resume?.()
    }
    const now = store.getState()
    const hasPlayedOn = now.player !== player || now.plans !== plans
    // Saved at once: in the background, the next action may come only with the next chapter.
    const isOnlyChance = hasPlayedOn && appState.current() === 'background'
    const isUrgent = completesCall || URGENT.some((type) => type === dispatched.type)
    if (isOnlyChance || isUrgent) void flush()
    else saveSoon()
    return result
  }

  /** The stored state, with this tab's actions since the pause applied to it. */
  function catchUp(stored: RootState, present: RootState) {
    return paused ? keepTabState(paused.actions.reduce(rootReducer, stored), present) : stored
  }

  /**
   * Resolves when both trees are read, however long that takes. False if somebody else's session
   * has been stored since the pause: this tab's state must not be saved then.
   */
  async function restore(store: AppStore) {
    const initial = rootReducer(undefined, { type: 'INITIAL' })
    const storages = [rootTree, biblesTree].map((tree) => ({ tree, ...createTreeStorage(tree) }))
    try {
      const [root, bibles] = await Promise.all(
        storages.map(async ({ tree, read }) => {
          const entries = await read(tree.toEntries(initial))
          return entries && tree.toSlices(entries)
        }),
      )
      const present = store.getState()
      const stored = { ...(paused?.state ?? present), ...root, ...bibles }
      if (paused && !isSameSession(stored, paused.state)) return false

      const state = catchUp(stored, present)
      paused = undefined
      // In one action, so that no user ever sees another one's Bible.
      store.dispatch(
        action('RESTORE_STATE', {
          ...rootTree.toSlices(rootTree.toEntries(state)),
          ...biblesTree.toSlices(biblesTree.toEntries(state)),
        }),
      )
      savers = storages.map(
        ({ tree, write }) =>
          () =>
            write(tree.toEntries(store.getState())),
      )
      saveSoon()
    } catch (error) {
      // The trees may still be intact, so they are left untouched for the next launch.
      log('State not restored', error)
    }
    return true
  }

  /**
   * Stops saving until the next `restore`, which applies what has happened meanwhile. When a call joins the
   * offline queue, this calls `resume`, which has to lead to a `restore`.
   */
  function pause(store: AppStore, resume?: () => void) {
    savers = []
    paused ??= { state: store.getState(), actions: [], resume }
  }

  return { middleware, restore, flush, pause }
}
